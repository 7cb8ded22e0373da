/*
 * Show parses the old and new text and holds the old number for 0.35 seconds; OnFrame then writes
 * the eased values and keeps the component enabled only while Advance returns true.
 */
namespace Ashmere.Content;

using System.Globalization;

/// <summary>Counts up to what its text has become. Words and pairs of numbers change at once.</summary>
public sealed class CountingNumber : SceneComponent
{
    private const float Wait = 0.35f, Seconds = 0.7f;

    private readonly Move _number = new();
    private float _wait;

    public void Show(string? from, string to)
    {
        const NumberStyles Style = NumberStyles.AllowThousands;
        var culture = Localization.Instance.Culture;
        var counts = int.TryParse(from, Style, culture, out var first);
        // Both texts must parse as plain whole numbers, so null, a word or "7/20" shows the new
        // text at once. Equal numbers do too.
        counts &= int.TryParse(to, Style, culture, out var last) && last != first;
        Owner.GetBelow<UiText>()!.Text = counts ? from! : to;
        _number.Jump(counts ? first : last);
        _number.To(last, Seconds, Motion.OutQuad);
        (_wait, Enabled) = (Wait, counts);
    }

    protected override void OnFrame()
    {
        _wait -= World.Clock.Delta;
        if (_wait > 0)
            return;
        Enabled = _number.Advance(World.Clock.Delta);
        Owner.GetBelow<UiText>()!.Text = MathF.Round(_number.Value).ToString("#,0", Localization.Instance.Culture);
    }
}
