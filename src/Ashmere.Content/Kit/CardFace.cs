namespace Ashmere.Content;

/// <summary>What a card says. Setting a value shows it at once.</summary>
public sealed class CardFace : SceneComponent
{
    private const float GreyOfLocked = 0.88f;
    private const float Margin = 12;

    public UiShape? Frame { get; set; }
    public UiShape? Ground { get; set; }
    public UiShape? Sun { get; set; }
    public UiImage? Art { get; set; }
    public SceneObject? Pips { get; set; }
    public UiImage? Role { get; set; }
    public SceneObject? RoleNode { get; set; }
    public UiText? NameLabel { get; set; }
    public UiText? NoteLabel { get; set; }
    public UiText? AmountLabel { get; set; }
    public Bar? ProgressBar { get; set; }

    /// <summary>On the bar: what the cards are collected for.</summary>
    public UiText? GoalLabel { get; set; }

    /// <summary>The same on a full bar where there is no way to the upgrade.</summary>
    public UiText? EnoughLabel { get; set; }

    /// <summary>Says what a full bar is good for.</summary>
    public SceneObject? FullMark { get; set; }
    public SceneObject? ReadyLabel { get; set; }
    public SceneObject? NeedsCoinsLabel { get; set; }

    public UiText? PowerLabel { get; set; }
    public SceneObject? PowerNode { get; set; }
    public SceneObject? UpgradeMark { get; set; }
    public SceneObject? Veil { get; set; }

    /// <summary>0 common to 3 legendary.</summary>
    public int Rarity { get; set => Set(ref field, value); }

    /// <summary>Empty leaves the label to a binding.</summary>
    public string Title { get; set => Set(ref field, value); } = "";
    public Sprite? Picture { get; set => Set(ref field, value); }

    /// <summary>What the hero fights with, or what kind of weapon it is.</summary>
    public Sprite? Class { get; set => Set(ref field, value); }

    /// <summary>Empty hides it.</summary>
    public string Power { get; set => Set(ref field, value); } = "";

    /// <summary>Such as 7/20.</summary>
    public string Amount { get; set => Set(ref field, value); } = "";

    /// <summary>How much the player has of what the next upgrade needs; below 0 there is none.</summary>
    public float Progress { get; set => Set(ref field, value); } = -1;

    /// <summary>Off: a full bar promises nothing, as there is no way to the upgrade from here.</summary>
    public bool TellsUpgrade { get; set => Set(ref field, value); } = true;

    public bool CanUpgrade { get; set => Set(ref field, value); }

    /// <summary>Off: the arrow is pale, and the bar says what is missing.</summary>
    public bool CanPayUpgrade { get; set => Set(ref field, value); } = true;

    /// <summary>Stands below the name, in place of the bar. Empty leaves the label to a binding.</summary>
    public string Note { get; set => Set(ref field, value); } = "";

    /// <summary>The player doesn't have the card: it is grey and tells nothing of its strength.</summary>
    public bool Locked { get; set => Set(ref field, value); }

    protected override void OnEnable() => Refresh();

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (AtWork)
            Refresh();
    }

    private void Refresh()
    {
        var colors = RarityColors.Of(Rarity);
        Frame!.Color = colors.Frame;
        (Ground!.Color, Ground.LowerColor) = (colors.Top, colors.Bottom);
        Sun!.Color = colors.Sun;
        Art!.Sprite = Picture;
        for (var i = 0; i < Pips!.Transform.ChildCount; i++)
            Pips.Transform.Children[i].Owner.Active = i <= Rarity;
        Role!.Sprite = Class;
        RoleNode!.Active = Class != null;
        if (Title.Length > 0)
            NameLabel!.Text = Title;
        if (Note.Length > 0)
            NoteLabel!.Text = Note;
        PowerLabel!.Text = Power;
        PowerNode!.Active = Power.Length > 0 && !Locked;
        AmountLabel!.Text = Locked ? "" : Amount;
        // A long name shrinks before it runs into the amount.
        NameLabel!.Rect.OffsetMax = new Vector2(-Margin - (AmountLabel.Text.Length > 0 ? AmountLabel.Measure(0).Preferred + Margin / 2 : 0), NameLabel.Rect.OffsetMax.Y);
        ProgressBar!.Owner.Active = Progress >= 0 && !Locked && Note.Length == 0;
        // Cards in lists change all the time without growing.
        ProgressBar.Jump(Progress);
        ProgressBar.Fill!.Owner.Get<UiShape>()!.Color = Progress >= 1 && TellsUpgrade ? Colors.Lantern : Colors.Mere;
        FullMark!.Active = ProgressBar.Owner.Active && Progress >= 1 && TellsUpgrade;
        FullMark.Get<UiShape>()!.Color = CanPayUpgrade ? Colors.Lantern : Colors.Sand;
        (ReadyLabel!.Active, NeedsCoinsLabel!.Active) = (CanPayUpgrade, !CanPayUpgrade);
        GoalLabel!.Owner.Active = ProgressBar.Owner.Active && Progress < 1;
        EnoughLabel!.Owner.Active = ProgressBar.Owner.Active && Progress >= 1 && !TellsUpgrade;
        UpgradeMark!.Active = CanUpgrade && TellsUpgrade && !Locked;
        UpgradeMark.Get<UiShape>()!.Color = CanPayUpgrade ? Colors.Lantern : Colors.Sand;
        Veil!.Active = Locked;
        Owner.Get<UiGroup>()!.Grey = Locked ? GreyOfLocked : 0;
    }
}
