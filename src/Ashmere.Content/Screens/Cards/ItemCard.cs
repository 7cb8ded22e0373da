namespace Ashmere.Content.Screens;

using Ashmere.UX.ViewModel;

/// <summary>Cards of the kit that show an item of the player: templates for lists, as in `BindList(() => vm.Rewards, ItemCard.Of)`.</summary>
public static class ItemCard
{
    public static UiNode Of(ItemViewModel item) => Plain(item)
        .Bind(() => item.ItemLevel, (CardFace face, string level) => face.Power = level)
        .Bind(() => item.Amount, (CardFace face, string amount) => face.Amount = amount)
        .Bind(() => item.ShownProgress, (CardFace face, float progress) => face.Progress = progress)
        .Bind(() => item.ReadyForUpgrade, (CardFace face, bool ready) => face.CanUpgrade = ready)
        .Bind(() => item.LacksCoins, (CardFace face, bool lacks) => face.CanPayUpgrade = !lacks);

    /// <summary>A tap sends "OpenDetails".</summary>
    public static UiNode Openable(ItemViewModel item)
    {
        var card = Of(item).LessonItem(() => item.Id);
        card.Add(new UiButton());
        var ring = new UiNode("Ring")
        {
            new UiShape { Color = Color.Clear, Corners = new Corners(82, 26), Ring = 8, RingColor = Colors.Ink, TakesInput = false },
        }.Fill(-8).Hidden();
        card.AddChild(ring).Transform.SetAsFirstSibling();
        card.Add(new DetailsRing { Ring = ring });
        card.Bind(() => item.Id, (DetailsRing details, string id) => details.CardId = id);
        return card.BindClick("OpenDetails");
    }

    /// <summary>One that the player takes along: its label "Note" has room for what counts there.</summary>
    public static UiNode InHand(ItemViewModel item, bool strong = true) =>
        strong ? Plain(item).Bind(() => item.ItemLevel, (CardFace face, string level) => face.Power = level) : Plain(item);

    /// <summary>Tells what it is, and nothing of how much of it the player has.</summary>
    public static UiNode Plain(ItemViewModel item)
    {
        var card = Kit.Card()
            .Bind(() => item.Rarity, (CardFace face, ItemRarity rarity) => face.Rarity = (int)rarity)
            .Bind(() => item.Icon, (CardFace face, Sprite? icon) => face.Picture = icon)
            .Bind(() => item.ClassSign, (CardFace face, Sprite? sign) => face.Class = sign);
        card.Find("Name")!.BindKey(() => item.Id, "{0}.Name");
        card.Find("Goal")!.BindText("Item.ForLevel", () => item.NextLevel);
        card.Find("Enough")!.BindText("Item.EnoughForLevel", () => item.NextLevel);
        return card;
    }

    /// <summary>The same where many lie at once, or where it isn't the player's own.</summary>
    public static UiNode Plain(LeanItemViewModel item)
    {
        var card = Kit.Card()
            .Bind(() => item.Rarity, (CardFace face, ItemRarity rarity) => face.Rarity = (int)rarity)
            .Bind(() => item.CardArt, (CardFace face, Sprite? art) => face.Picture = art)
            .Bind(() => item.ClassIcon, (CardFace face, Sprite? sign) => face.Class = sign)
            .Bind(() => item.PowerLevel, (CardFace face, string power) => face.Power = power);
        card.Find("Name")!.BindKey(() => item.Item.Id, "{0}.Name");
        return card;
    }

    /// <summary>Bears only its name, in the middle of its foot, and below it what a weapon is good at.</summary>
    public static UiNode Captioned(ItemViewModel item, bool strong = false)
    {
        var card = CenterName(InHand(item, strong));
        card.Find("Name")!.Bind(() => item.Caption, (UiText name, string caption) => name.Owner.Fill(8, 0, 8, caption.Length == 0 ? 0 : 30));
        var note = card.Find("Note")!.BindValue(() => item.Caption).Get<UiText>()!;
        (note.Align, note.MinFontSize) = (At.Middle, 18);
        note.Owner.Span(At.LowerLeft, At.LowerRight, 8, -33, 8, 3);
        return card;
    }

    /// <summary>Veils the card's picture while its hero rests, and tells for how long still.</summary>
    public static UiNode Resting(UiNode card, ItemViewModel item)
    {
        card.Find("Art")!.AddChild(new UiNode("Tired")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.62f), Corners = new Corners(66, 8), TakesInput = false },
            Kit.Icon(Icons.Health, 50, Color.Hex("#FF8A94")).Anchor(At.Middle, 0, 34),
            Kit.Text("", Lettering.Heading with { Size = 44 }, Colors.Bone, At.Middle).Size(210, 50).Anchor(At.Middle, 0, -24),
        }.Fill().BindFatigue(() => item.Fatigue));
        return card;
    }

    /// <summary>
    /// At the left edge of a card that can be chosen for a mission: what it helps there, and whether it is good or bad for the
    /// fight.
    /// </summary>
    /// <param name="damage">The card doesn't say in words that it does more of it there.</param>
    public static UiNode Signs(ItemViewModel item, bool damage = true)
    {
        var signs = new UiNode("Signs")
        {
            new UiColumn { Spacing = 4, Stretch = false },
            Sign(Icons.Board, Colors.Mere).BindActive(() => item.ShowActiveQuestIcon),
            Sign(Icons.Quests, Colors.Mere).BindActive(() => item.ShowActiveSinglePlayerQuestIcon),
            Sign(Icons.FairToken, Colors.Lantern).BindActive(() => item.ShowActiveTokenIcon),
            Sign(Icons.Damage, Colors.Rot).BindActive(() => item.IsBadForTheFight),
        }.Size(46, 200).Anchor(At.UpperLeft, At.UpperLeft, -8, -50);
        if (damage)
            signs.Add(Sign(Icons.Damage, Colors.Moss).BindActive(() => item.IsGoodForTheFight));
        return signs;
    }

    /// <summary>At the right edge of a weapon that can be chosen for a mission: the ammunition that the fight costs with it.</summary>
    public static UiNode Cost(ItemViewModel item) => new UiNode("Cost")
    {
        new UiShape { Color = Colors.Ink, Corners = 14, Border = 3, BorderColor = Colors.Bone, TakesInput = false },
        new UiRow { Padding = new Padding(8, 0, 12, 0), Spacing = 2, Align = At.Middle },
        Kit.Icon(Icons.Ammo, 32, Colors.Ammo),
        Kit.Text("", Lettering.Number with { Size = 28 }, Colors.Bone).BindValue(() => item.FightCost),
    }.Size(74, 48).Anchor(At.UpperRight, At.UpperRight, 8, -134).BindActive(() => item.ShowUseCost);

    /// <summary>Over cards that are on offer for a mission: what their signs mean, in the order in which they count there.</summary>
    public static UiNode Order(CardOrder order) => Kit.Row(28,
        Reason(Icons.FairToken, Colors.Lantern, "CardOrder.Event").BindActive(() => order.HasEvent),
        Reason(Icons.Board, Colors.Mere, "CardOrder.Guild").BindActive(() => order.HasGuild),
        Reason(Icons.Quests, Colors.Mere, "CardOrder.Quests").BindActive(() => order.HasQuests),
        Reason(Icons.Damage, Colors.Moss, "CardOrder.Good").BindActive(() => order.HasGood),
        Reason(Icons.Damage, Colors.Rot, "CardOrder.Bad").BindActive(() => order.HasBad)).Fill();

    private static UiNode Reason(VectorIcon icon, Color color, string text) => Kit.Row(10, Sign(icon, color), Word(text));

    private static UiNode Word(string key) => PopupDesign.Localized(Kit.Text("", Lettering.Number with { Size = 28 }, Colors.Ash), key);

    private static UiNode Sign(VectorIcon icon, Color color) => new UiNode("Sign")
    {
        new UiShape { Color = color, Corners = 14, Border = 3, BorderColor = Colors.Bone, TakesInput = false },
        Kit.Icon(icon, 30, Colors.Ink).Anchor(At.Middle),
    }.Size(46, 46);

    internal static UiNode CenterName(UiNode card)
    {
        var name = card.Find("Name")!.Get<UiText>()!;
        (name.Align, name.FontSize) = (At.Middle, Lettering.Label.Size);
        name.Owner.Fill(8, 0, 8, 0);
        return card;
    }

    /// <summary>One that the player doesn't have, and when that could change. A tap sends "Explain".</summary>
    public static UiNode Missing(ItemViewModel item)
    {
        var card = Plain(item).Bind(() => item.UnlockLevelText, (CardFace face, string text) => face.Note = text);
        card.Get<CardFace>()!.Locked = true;
        card.Add(new UiButton());
        return card.BindClick("Explain");
    }

    /// <summary>One that nobody finds yet.</summary>
    public static UiNode Closed(ItemViewModel item)
    {
        var card = Missing(item);
        card.Add(Kit.Icon(Icons.Lock, 56, Colors.Ink.WithAlpha(0.7f)).Anchor(At.UpperLeft, 14, -14));
        return card;
    }

    /// <summary>Stands for a card that still loads.</summary>
    public static UiNode Placeholder()
    {
        var node = new UiNode("Placeholder")
        {
            new UiNode("Back") { new UiImage { Corners = new Corners(74, 18), TakesInput = false }.Out(out var back) }.Fill(),
            new UiNode("Veil") { new UiShape { Color = Colors.Line.WithAlpha(0.6f), Corners = new Corners(74, 18), TakesInput = false }.Out(out var veil) }.Fill(),
        }.Size(232, 324);
        node.Add(new CollectionCardPlaceholder { Back = back, Unavailable = veil });
        return node;
    }
}
