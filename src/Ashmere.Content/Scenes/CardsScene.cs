namespace Ashmere.Content;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;
using Ashmere.Content.Weapons;
using static Ashmere.Content.Kit;

/// <summary>Heroes, weapons and goods as the player collects them.</summary>
public sealed class CardsScene : DeveloperScene
{
    public override void Open(World world)
    {
        var page = new UiNode("Page")
        {
            new UiShape { Color = Colors.Bone },
            new UiGrid { Padding = new Padding(40, 60), Spacing = 18, RowSpacing = 26, CellSize = new(232, 324) },
        };
        var place = 0;
        foreach ((var name, var hero) in Heroes.All.Take(10))
            Add(name, CardArt.Hero(name), hero.Weapon);
        foreach ((var name, var look) in WeaponLooks.Named.Where((_, i) => i % 4 == 0))
            Add(name, CardArt.Weapon(name, look.Class), look.Class);
        Add("Salvage coin", CardArt.Coins, null);
        Add("Ammunition", CardArt.Ammunition, null);
        Add("Gems", CardArt.Gems, null);
        world.ActiveScene.Add(new UiNode("Canvas") { new Canvas(), page.Fill() });

        void Add(string title, Picture picture, WeaponClass? kind)
        {
            var card = Card();
            var face = card.Get<CardFace>()!;
            (face.Title, face.Picture, face.Rarity, face.Class) = (title, picture, place % 4, kind is { } weapon ? ClassSprites.IconOf(weapon) : null);
            (face.Power, face.Amount, face.Progress) = (kind == null ? "" : $"{120 + 13 * place}", $"{place * 7 % 20}/20", place * 7 % 20 / 20f);
            page.Add(card);
            place++;
        }
    }
}
