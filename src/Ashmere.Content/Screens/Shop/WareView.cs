namespace Ashmere.Content.Screens;

/// <summary>Puts a chest on the trader's counter, a little open. Of anything else the picture stands there.</summary>
public sealed class WareView : SceneComponent
{
    private const float Ajar = -13;

    private SceneObject? _chest;

    public required SceneObject Place { get; set; }
    public required UiImage Picture { get; set; }

    public string? Ware
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            _chest.Alive()?.Destroy();
            _chest = null;
            var isChest = value?.StartsWith("Chest", StringComparison.Ordinal) == true;
            Picture.Owner.Active = value != null && !isChest;
            if (isChest)
                Show(value!);
            else if (value != null)
                Picture.Sprite = SpriteDefinitions.Instance.GetIcon(value);
        }
    }

    private void Show(string id)
    {
        _chest = World.Copy(SpriteDefinitions.Instance.GetObject3D(id), Place.Transform);
        _chest.Find("Lid")!.Transform.LocalRotation = Angles.ToRotation(Ajar, 0);
        var light = new MeshBuilder { Glow = 1 }.Box(new(0, 0.66f, 0), new(1.2f, 0.3f, 0.76f), Color.Hex("#FFF0C0"));
        _chest.AddChild(new SceneObject("Light")).Add(new MeshView { Mesh = light.ToMesh("ChestGlow"), CastsShadow = false });
        _chest.MoveToLayer(Place.Layer);
    }
}
