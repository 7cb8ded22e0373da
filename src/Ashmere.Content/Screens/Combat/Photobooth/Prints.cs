namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Pictures and films as prints in a white frame, a little askew.</summary>
internal static class Prints
{
    private const float Frame = 26;

    /// <summary>As large as fits into its parent.</summary>
    public static UiNode Create(out AspectFitter proportions, params ReadOnlySpan<SceneObject> content)
    {
        var print = new UiNode("Print")
        {
            new AspectFitter { Mode = AspectMode.Inside, Ratio = 9 / 16f }.Out(out proportions),
            Shape(Colors.Bone, 14, shadow: LargeShadow).Fill(-Frame),
        }.Anchor(At.Middle);
        foreach (var part in content)
            print.Add(part);
        print.Transform.LocalRotation = Angles.ToRotation(0, 0, 1.6f);
        return print;
    }

    /// <summary>A film that plays, with its sound.</summary>
    public static UiNode Film(out VideoPlayer player, out UiImage shown)
    {
        var sound = new SoundSource();
        return new UiNode("Video") { new UiImage { TakesInput = false }.Out(out shown), sound, new VideoPlayer { TargetAudioSource = sound }.Out(out player) }.Fill();
    }

    /// <summary>Stands for a film where there is none.</summary>
    public static UiNode NoFilm() => new UiNode("Film") { Shape(Colors.Ink, lower: Colors.Slate).Fill(), Icon(Icons.Video, 260, Colors.Lantern).Anchor(At.Middle) }.Fill();
}
