namespace Ashmere.UX.Popup;

/// <summary>Stands on a chest that can be painted.</summary>
public sealed class GachaPackCustomizer : SceneComponent
{
    public Action<SceneObject, ChestCustomization> Paint { get; set; } = static (_, _) => { };

    /// <summary>How it was painted last.</summary>
    [NotCopied]
    public ChestCustomization? Look { get; private set; }

    public void Init(ChestCustomization chestCustomization) => Paint(Owner, Look = chestCustomization);
}
