namespace Ashmere.Combat;

/// <summary>Sits on the head of a rotling and gives it other hair in each of its lives.</summary>
public sealed class RotlingHairView : SceneComponent
{
    /// <summary>
    /// Whole skins, one of them bald: hair by itself would be one more thing to draw for each rotling. They are made when
    /// somebody first wears them, as pictures need none.
    /// </summary>
    public List<Lazy<RotlingHair>> HairMeshes { get; set; } = [];

    /// <summary>What the hair's own colour is multiplied by.</summary>
    public List<Color> HairColors { get; set; } = [];

    public void InitHair(FigureView skin)
    {
        var hair = HairMeshes[Chance.Range(0, HairMeshes.Count)].Value;
        (skin.Mesh, skin.FarMesh, skin.Tint1) = (hair.Near, hair.Far, HairColors[Chance.Range(0, HairColors.Count)]);
    }
}
