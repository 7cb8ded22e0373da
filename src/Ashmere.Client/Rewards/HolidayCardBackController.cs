using Ashmere.Map;
using Korvane.Engine;

namespace Ashmere.UX;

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
