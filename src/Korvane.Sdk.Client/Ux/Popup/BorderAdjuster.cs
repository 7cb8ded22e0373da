namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>Holds the content of a canvas inside its borders.</summary>
public sealed class BorderAdjuster : SceneComponent
{
    public void Init(PopupBorderSetting setting)
    {
        Owner.Name = nameof(BorderAdjuster);
        Owner.Fill(setting.Left, setting.Top, setting.Right, setting.Bottom);
        Owner.Rect().Pivot = At.Middle;
    }
}
