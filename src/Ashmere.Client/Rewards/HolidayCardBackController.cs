namespace Ashmere.UX;

using Ashmere.Map;

/// <summary>Cards have another back on holidays.</summary>
public sealed class HolidayCardBackController : SceneComponent
{
    public Sprite? HolidayEventSprite { get; set; }

    protected override void OnStart()
    {
        if (HolidayEventController.IsHolidayEventOn())
            Owner.Get<UiImage>()!.Sprite = HolidayEventSprite;
    }
}
