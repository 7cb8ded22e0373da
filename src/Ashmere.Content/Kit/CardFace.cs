using System.Globalization;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>What a card says. Setting a value shows it at once.</summary>
public sealed class CardFace : SceneComponent
{
    public UiShape? Frame { get; set; }
    public UiShape? Ground { get; set; }
    public UiShape? Sun { get; set; }
    public UiImage? Art { get; set; }
    public SceneObject? Pips { get; set; }
    public UiImage? Role { get; set; }
    public SceneObject? RoleNode { get; set; }
    public UiText? NameLabel { get; set; }
    public UiText? AmountLabel { get; set; }
    public Bar? Progress { get; set; }
    public UiText? PowerLabel { get; set; }
    public SceneObject? PowerNode { get; set; }
    public SceneObject? UpgradeMark { get; set; }

    /// <summary>0 common to 3 legendary.</summary>
    public int Rarity { get; set => Set(ref field, value); }

    public string Title { get; set => Set(ref field, value); } = "";
    public Picture? Picture { get; set => Set(ref field, value); }

    /// <summary>What the hero fights with, or what kind of weapon it is.</summary>
    public VectorIcon? Class { get; set => Set(ref field, value); }

    /// <summary>0 hides it.</summary>
    public int Power { get; set => Set(ref field, value); }

    /// <summary>How many copies the player has of those the next upgrade needs; 0 needed hides both.</summary>
    public int Amount { get; set => Set(ref field, value); }

    public int Needed { get; set => Set(ref field, value); }

    protected override void OnEnable() => Refresh();

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (AtWork)
            Refresh();
    }

    private void Refresh()
    {
        RarityColors colors = RarityColors.Of(Rarity);
        Frame!.Color = colors.Frame;
        (Ground!.Color, Ground.LowerColor) = (colors.Top, colors.Bottom);
        Sun!.Color = colors.Sun;
        Art!.Sprite = Picture;
        for (int i = 0; i < Pips!.Transform.ChildCount; i++)
            Pips.Transform.Children[i].Owner.Active = i <= Rarity;
        Role!.Sprite = Class;
        RoleNode!.Active = Class != null;
        NameLabel!.Text = Title;
        PowerLabel!.Text = Power.ToString(CultureInfo.InvariantCulture);
        PowerNode!.Active = Power > 0;
        bool enough = Needed > 0 && Amount >= Needed;
        AmountLabel!.Text = Needed > 0 ? $"{Amount}/{Needed}" : "";
        Progress!.Owner.Active = Needed > 0;
        Progress.Share = Needed > 0 ? (float)Amount / Needed : 0;
        Progress.Fill!.Owner.Get<UiShape>()!.Color = enough ? Colors.Lantern : Colors.Shallows;
        UpgradeMark!.Active = enough;
    }
}
