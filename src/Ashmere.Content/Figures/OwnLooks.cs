namespace Ashmere.Content.Figures;

using Ashmere.StoryEngine;

/// <summary>Gives a figure the looks that the player has chosen for himself, whatever it is doing.</summary>
public sealed class OwnLooks : SceneComponent
{
    private string _shown = Heroes.Avatar;

    protected override void OnEnable()
    {
        var chosen = StoryManager.Instance?.Player?.Info?.HeroId is { Length: > 0 } id ? Heroes.NameOf(id) : Heroes.Avatar;
        if (chosen == _shown || Owner.Get<FigureView>() is not { } view)
            return;
        _shown = chosen;
        var looks = Cast.Walker(chosen).Get<FigureView>()!;
        (view.Mesh, view.FarMesh, view.ShadowMesh) = (looks.Mesh, looks.FarMesh, looks.ShadowMesh);
        for (var i = 0; i < view.Bones.Length; i++)
            view.Bones[i].LocalPosition = looks.Bones[i].LocalPosition;
        // A pose goes on from how the figure stood before it; one that was told to walk would forget that.
        if (Owner.Get<Animator>() is { Controller.Parameters.Length: 0 } animator)
            animator.Restart();
    }
}
