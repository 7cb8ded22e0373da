/*
 * Holds the limits for touch input in millimetres and turns them into pixels. The pixel getters go
 * through ToPixels, which relies on DPI, so a finger's travel means the same length on a coarse
 * and on a dense screen.
 */
namespace Ashmere.UX;

/// <summary>How fingers are read on every screen, whatever its density.</summary>
public sealed class UXConfig
{
    private const float MmPerInch = 25.4f;

    private float _dpi;

    public float DragTresholdMm { get; set; } = 3;

    public int DragTresholdMinPx { get; set; } = 5;

    public int DragTresholdMaxPx { get; set; } = 100;

    public float DefaultHotspotRadiusMm { get; set; } = 3.5f;

    public float DefaultClickAssistRadiusMm { get; set; } = 5;

    public float InertiaTresholdMmPerTick { get; set; } = 1;

    public float InertiaTresholdDegPerTick { get; set; } = 0.2f;

    /// <summary>What popups keep free while the game data has nothing to say about it.</summary>
    public PopupBorderSetting? GlobalBorderSetting { get; set; }

    public bool BorderDebugMode { get; set; }

    public float DPI
    {
        get
        {
            // Asked for once and then kept. A screen that reports zero or less counts as 96.
            if (_dpi <= 0)
                _dpi = World.Current.Use<Screen>().DotsPerInch is > 0 and var reported ? reported : 96;

            return _dpi;
        }
    }

    /// <summary>
    /// At 96 DPI, 3 mm are 3 * 96 / 25.4, about 11.3 pixels. The limits take over below about 42
    /// DPI and above about 847.
    /// </summary>
    public float GetPixelDragThreshold() => float.Clamp(ToPixels(DragTresholdMm), DragTresholdMinPx, DragTresholdMaxPx);

    public float GetClickRadiusPx() => ToPixels(DefaultHotspotRadiusMm);

    public float GetClickAssistRadiusPx() => ToPixels(DefaultClickAssistRadiusMm);

    public float GetInertiaTresholdPx() => ToPixels(InertiaTresholdMmPerTick);

    private float ToPixels(float millimetres) => millimetres * DPI / MmPerInch;
}
