namespace Ashmere.Combat;

/// <summary>Stays over the head of the nearest rotling, for lessons to point at.</summary>
public sealed class NearestHeadMark : UiComponent
{
    private CombatController? _fight;

    protected override void OnFrame()
    {
        if (!StoryManager.Instance.IsRigged(RiggedFeature.ForceCombatRetry))
            return;
        _fight = _fight.Alive() ?? World.Find<CombatController>();
        if (_fight?.GetNearestRotlingHead() is not { } head || Owner.GetAbove<Canvas>() is not { } canvas)
            return;
        var place = _fight.CombatCamera.WorldToViewport(head.Transform.Position + new Vector3(0, 0.08f, 0));
        Rect.AnchorMin = Rect.AnchorMax = new Vector2(place.X, place.Y);
        Rect.AnchoredPosition = Vector2.Zero;
    }
}
