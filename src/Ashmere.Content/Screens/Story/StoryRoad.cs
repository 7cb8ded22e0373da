namespace Ashmere.Content.Screens;

/// <summary>Follows the milestones along the road, and lights the lamps of those that are done.</summary>
internal sealed class StoryRoad : SceneComponent
{
    public StorylinePopup Popup { get; set; } = null!;
    public Transform Camera { get; set; } = null!;

    /// <summary>Stands where the story goes on.</summary>
    public Transform Walker { get; set; } = null!;

    public List<(SceneObject Lit, SceneObject Dark)> Lamps { get; set; } = [];

    protected override void OnLateFrame()
    {
        var done = Popup.FinishedMissions;
        for (var i = 0; i < Lamps.Count; i++)
            (Lamps[i].Lit.Active, Lamps[i].Dark.Active) = (i < done, i >= done);
        Walker.LocalPosition = Walker.LocalPosition with { X = done * RoadStage.Step };
        var place = float.Clamp(Popup.MilestoneScrollRect.HorizontalPosition, -0.1f, 1.1f) * (Popup.MilestoneCount - 1);
        Camera.LocalPosition = Camera.LocalPosition with { X = place * RoadStage.Step };
    }
}
