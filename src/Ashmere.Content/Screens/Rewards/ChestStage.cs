namespace Ashmere.Content.Screens;

using Ashmere.Content.Portraits;

/// <summary>Where the chest of a reward stands before its camera.</summary>
internal static class ChestStage
{
    private static readonly Shot s_shot = new(new(-1.1f, 1.55f, 2.6f), new(0, 0.58f, 0), 39);

    /// <summary>The chest as a picture on a canvas.</summary>
    public static UiNode Create(out ChestBehaviour chest)
    {
        var stage = new SceneObject("ChestStage") { Transform = { LocalPosition = new Vector3(0, -4000, 0) } };
        stage.Add(new EventPackTool());
        var picture = Filmed.Create(stage, s_shot, Studio.Light);
        chest = picture.Add(new ChestBehaviour { Stage = stage, PrerollTimeSec = 0.2f, MaxAnimationTime = 0.7f, StartPosition = default, EndPosition = default });
        return picture;
    }
}
