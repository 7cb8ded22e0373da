namespace Ashmere.Content.Portraits;

using Ashmere.Content.Figures;
using Ashmere.Content.Weapons;

/// <summary>
/// The pictures of heroes, rotlings, weapons and goods, cut out, to be laid over a sun disc. A picture is empty until the
/// frame after its first use.
/// </summary>
public static class CardArt
{
    private static readonly Shot s_bust = new(new(-0.5f, 1.62f, 2.1f), new(0, 1.49f, 0), 24);
    private static readonly Shot s_face = new(new(-0.22f, 1.685f, 1.5f), new(0, 1.682f, 0), 19.5f, 256, 256);
    private static readonly Shot s_whole = new(new(-0.5f, 1.35f, 5.4f), new(0, 1, 0), 22.5f, 980, 1080);

    /// <summary>Head and hands with the weapon, for cards.</summary>
    /// <param name="name">One of <see cref="Heroes.All"/>; <see cref="Heroes.NameOf"/> finds it for an id.</param>
    public static Picture Hero(string name) => Pose($"Hero{name}", s_bust, () => Cast.Hero(name));

    /// <summary>The same with room for the whole weapon, where no frame cuts it off.</summary>
    public static Picture Armed(string name) => Pose($"Armed{name}", new(new(-0.72f, 1.6f, 2.1f), new(-0.2f, 1.45f, 0), 28, 596, 528), () => Cast.Hero(name));

    /// <summary>The face alone, for avatars and health bars.</summary>
    public static Picture Face(string name) => Pose($"Face{name}", s_face, () => Cast.Walker(name));

    /// <summary>Head and shoulders, as large as a window.</summary>
    public static Picture Bust(string name) => Pose($"Bust{name}", new(new(-0.32f, 1.66f, 2.1f), new(0, 1.56f, 0), 25, 720, 720), () => Cast.Walker(name));

    /// <summary>From head to foot, for the page of one hero.</summary>
    public static Picture Whole(string name) => Pose($"Whole{name}", s_whole, () => Cast.Hero(name));

    public static Picture Survivor(int index) => Pose($"Survivor{index}", s_face, () => Cast.Survivor(index));

    public static Picture Raider(int index) => Pose($"Raider{index}", s_face, () => Cast.Raider(index));

    /// <summary>To the belt, for the sheet before a fight.</summary>
    public static Picture RaiderBust(int index) => Pose($"RaiderBust{index}", new(new(0.5f, 1.62f, 2.5f), new(0, 1.3f, 0), 34, 1280, 1060), () => Cast.Raider(index));

    public static Picture Rotling(RotlingType type)
    {
        var height = type switch { RotlingType.Hushling => 1.08f, RotlingType.Slim => 1.9f, RotlingType.Tank => 1.7f, RotlingType.Rotten => 1.38f, _ => 1.53f };
        float view = type switch { RotlingType.Tank => 21, RotlingType.Armored or RotlingType.Explosive or RotlingType.Spiked => 17, _ => 14 };
        return Pose($"Rotling{type}", new Shot(new(-0.9f, height + 0.12f, 3), new(0, height, 0.15f), view, 256, 256), () => Cast.Rotling(type));
    }

    /// <param name="id">Of the weapon's row in the game's data.</param>
    public static Picture Weapon(string id, WeaponClass kind)
    {
        var title = $"Weapon{id}";
        if (Current.Find(title) is { } taken)
            return taken;
        var look = WeaponLooks.Of(id, kind);
        (var size, var y, var z) = look.Class switch
        {
            WeaponClass.Pistol => (0.46f, 0.02f, -0.08f),
            WeaponClass.Shotgun => (1.3f, 0, -0.2f),
            WeaponClass.Rifle => (1.5f, 0, -0.25f),
            WeaponClass.SMG => (0.86f, -0.04f, 0),
            WeaponClass.Assault => (1.2f, -0.02f, -0.15f),
            WeaponClass.LMG => (1.4f, -0.04f, -0.24f),
            WeaponClass.Bow => (1.55f, 0, 0),
            WeaponClass.Melee => (0.86f, 0.02f, -0.02f),
            _ => (0.34f, 0.02f, 0),
        };
        var body = WeaponModel.Create(look).Find("WeaponBody")!.Get<MeshView>()!.Mesh!;
        if (body.Max.Z - body.Min.Z > size)
            (size, z) = ((body.Max.Z - body.Min.Z) * 1.08f, -(body.Max.Z + body.Min.Z) / 2);
        bool bow = look.Class == WeaponClass.Bow, thrown = look.Class == WeaponClass.Throwable;
        Vector3 eye = bow ? new(-size * 1.9f, 0.3f * size + y, size * 0.5f + z) : new(-size * 2.1f, size * 0.42f + y, z - size * 0.75f);
        var shot = new Shot(eye, new(0, y, z), thrown ? 28 : bow ? 27 : look.Class switch { WeaponClass.Pistol => 21, WeaponClass.Melee => 23, _ => 20 })
        {
            Up = bow ? new(0, 1, 0.35f) : thrown ? new(0, 1, 0.12f) : new(0, 1, -0.62f),
        };
        return Current.Take(title, shot, () =>
        {
            var weapon = WeaponModel.Create(look);
            weapon.Transform.LocalRotation = Angles.ToRotation(0, 180);
            weapon.Transform.LocalPosition = look.Grip * new Vector3(-1, 1, -1);
            return weapon;
        });
    }

    public static Picture Ammunition => Still("Ammunition", new(new(-0.6f, 0.7f, 1.3f), new(0, 0.22f, 0), 26), Goods.Ammunition);
    public static Picture Coins => Still("Coins", new(new(-0.3f, 0.7f, 0.95f), new(0, 0.07f, 0), 26), Goods.Coins);
    public static Picture Gems => Still("Gems", new(new(-0.2f, 0.55f, 1), new(0, 0.16f, 0), 27), Goods.Gems);
    public static Picture Experience => Still("Experience", new(new(-0.25f, 0.4f, 1), new(0, 0.2f, 0), 25), Goods.Experience);
    public static Picture WeaponPart => Still("WeaponPart", new(new(-0.25f, 0.4f, 1), new(0, 0.2f, 0), 25), Goods.WeaponPart);
    public static Picture Medal => Still("Medal", new(new(-0.25f, 0.4f, 1), new(0, 0.2f, 0), 25), Goods.Medal);
    public static Picture Token(string name, Color ink, int points) => Still($"Token{name}", new(new(-0.25f, 0.4f, 1), new(0, 0.2f, 0), 25), () => Goods.Token(ink, points));
    public static Picture Bait(int bells) => Still($"Bait{bells}", new(new(-0.6f, 0.7f, 1.6f), new(bells > 1 ? 0 : 0.06f, 0.32f, 0), 28), () => Goods.Bait(bells));
    public static Picture Food(string name, Color label) => Still($"Food{name}", new(new(-0.3f, 0.5f, 1), new(0, 0.16f, 0), 26), () => Goods.Food(label));
    public static Picture Perk(string name, Color ink, VectorIcon sign) => Still($"Perk{name}", new(new(-0.25f, 0.3f, 1), new(0, 0.19f, 0), 27), () => Goods.Perk(ink, sign));
    public static Picture Bike => Current.Take("Bike", new(new(-2.6f, 1.1f, 1.6f), new(0, 0.5f, 0), 34), () => Figures.Bike.Template.Copy());

    /// <summary>For places where there is nothing yet.</summary>
    public static Picture EmptyDrawer => Still("EmptyDrawer", new(new(0, 1.7f, 5.2f), new(0, 0.02f, 0.2f), 30, 1000, 640),
        // Its front to the light.
        static () => new MeshBuilder().Add(Environments.EmptyDrawer.Build(), Vector3.Zero, yaw: 180));

    public static Picture Chest(Color ink, int pips = 0, bool open = false) =>
        Still($"Chest{ink.Packed:X}{pips}{open}", new(new(-1.1f, 1.55f, 2.6f), new(0, open ? 0.58f : 0.44f, 0), open ? 39 : 30, 512, 512),
            () => ChestLook.Body(ink).Add(ChestLook.Lid(ink, pips: pips), ChestLook.Hinge, pitch: open ? -100 : 0));

    /// <summary>A whole scene, with people in it.</summary>
    public static Picture Scene(string name, Shot shot, Func<SceneObject> build) => Current.Take(name, shot, build);

    /// <param name="name">One for each picture.</param>
    public static Picture Still(string name, Shot shot, Func<MeshBuilder> build) => Current.Take(name, shot, () => build().ToObject(name));

    private static Studio Current => World.Current.Use<Studio>();

    private static Picture Pose(string name, Shot shot, Func<SceneObject> figure) => Current.Take(name, shot, () =>
    {
        var posed = figure().Copy();
        // Figures without such a pose ignore it and stand.
        posed.Get<Animator>()!.SetBool("loadout", true);
        return posed;
    });
}
