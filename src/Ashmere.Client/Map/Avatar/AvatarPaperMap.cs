namespace Ashmere.Map;

/// <summary>What the avatar reads while the map is searched anew. His clip says when.</summary>
public sealed class AvatarPaperMap : SceneComponent
{
    /// <summary>Before his chest, and hidden until he needs it.</summary>
    public SceneObject Paper { get; set; } = null!;

    public void OnPaperMapUnfold() => Paper.Active = true;

    public void OnPaperMapFold() => Paper.Active = false;
}
