namespace Ashmere.Content.Screens;

/// <summary>Lets a list begin further down.</summary>
public sealed class LadderStart : SceneComponent
{
    private bool _hasBegun;

    /// <summary>How much of the list is already above the screen.</summary>
    public float Height { get; set; }

    protected override void OnLateFrame()
    {
        if (_hasBegun)
            return;
        var scroll = Get<ScrollView>()!;
        var list = scroll.Content!;
        // Before the first layout it has no height to end at.
        _hasBegun = list.Height > 0;
        list.AnchoredPosition = new(0, _hasBegun ? Math.Clamp(Height, 0, Math.Max(0, list.Height - scroll.Rect.Height)) : Height);
    }
}
