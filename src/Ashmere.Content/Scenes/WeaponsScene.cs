namespace Ashmere.Content;

using Ashmere.Content.Weapons;

/// <summary>One weapon of each class, goods and chests on shelves.</summary>
public sealed class WeaponsScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        var camera = Stage.Camera(world, new(0, 1.9f, -7), new(0, 1.9f, 0), 42);
        camera.Background = CameraBackground.Color;
        camera.BackgroundColor = Color.Hex("#F6EEDC");
        var classes = Enum.GetValues<WeaponClass>();
        for (var i = 0; i < classes.Length; i++)
            Stage.Place(world, WeaponModel.Create(WeaponLooks.Of(classes[i])), new(i % 2 * 1.4f - 1, 4.1f - i / 2 * 0.62f, 0), yaw: 74, scale: 0.86f);

        MeshBuilder[] goods =
        [
            Goods.Ammunition(), Goods.Coins(), Goods.Gems(), Goods.Food(Color.Hex("#C8553A")), Goods.Token(Color.Hex("#8E7BB5"), 5), Goods.Bait(),
            Goods.Perk(Inks.Mere, Icons.Grenade), Goods.Fuel()
        ];
        for (var i = 0; i < goods.Length; i++)
            Stage.Place(world, goods[i].ToObject("Goods"), new((i - 3) * 0.42f, 0.75f, 0), yaw: 160, scale: 0.8f);
        string[] inks = ["#C8553A", "#3E8C86", "#E3A93C"];
        for (var i = 0; i < inks.Length; i++)
            Stage.Place(
                world,
                ChestLook.Body(Color.Hex(inks[i])).Add(ChestLook.Lid(Color.Hex(inks[i])), ChestLook.Hinge, pitch: i == 1 ? -100 : 0).ToObject("Chest"),
                new((i - 1) * 0.95f, -0.4f, 0), yaw: 160, scale: 0.55f);
    }
}
