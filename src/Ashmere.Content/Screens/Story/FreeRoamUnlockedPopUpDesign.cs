namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class FreeRoamUnlockedPopUpDesign : NoticeDesign<FreeRoamUnlockedPopUp>
{
    protected override FreeRoamUnlockedPopUp Design(UiNode canvas) => new() { OkButton = Fill(canvas, Picture(null).Size(190, 200).With(new Tea())) };

    protected override void Preview(FreeRoamUnlockedPopUp popup) => popup.Initialize(static () => { });

    /// <summary>It runs on that.</summary>
    private sealed class Tea : SceneComponent
    {
        protected override void OnStart() => Owner.Get<UiImage>()!.Sprite = SpriteDefinitions.Instance.GetIcon("FreeRoamFuel");
    }
}
