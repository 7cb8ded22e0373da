namespace Ashmere.UX;

/// <summary>A mission is too far away: how long it stays, and who waits there.</summary>
public sealed class MissionOutOfReachMessage : DefaultMessage
{
    /// <summary>Holds the faces of as many kinds as there may be.</summary>
    public required SceneObject RotlingsListRoot { get; set; }

    public void InitializeRotlingsList(MissionFlavor? missionFlavor)
    {
        var types = MissionFlavorHelper.GetExpectedTypes(missionFlavor);
        RotlingsListRoot.Active = types.Count > 0;
        for (var i = 0; i < RotlingsListRoot.Transform.Children.Count; i++)
        {
            var face = RotlingsListRoot.Transform.Children[i].Owner;
            face.Active = i < types.Count;
            if (face.Active)
                face.GetBelow<UiImage>(includeInactive: true)!.Sprite = SpriteDefinitions.Instance.Get($"Rotling{types[i]}");
        }
    }
}
