/*
 * Lays out a form for setting up a test fight and hands its controls to the popup, which reads
 * them and reacts to the clicks. Each team has two ways to be chosen: a column of name fields, or
 * a dropdown for its leader. Names builds the columns and fills the popup's own lists, while the
 * other controls are caught with Out during layout and assigned afterwards.
 */
namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;
using Ashmere.UX.ViewModel;
using static Ashmere.Content.Kit;

/// <summary>Two teams beside each other, by name or by their leaders, and the player's weapon below. Its words are for developers and stay English.</summary>
public sealed class HumanEnemiesTestPopupDesign : PopupDesign<HumanEnemiesTestPopup>
{
    private const float FieldHeight = 68, Gap = 12;

    protected override HumanEnemiesTestPopup Design(UiNode canvas)
    {
        var popup = new HumanEnemiesTestPopup();
        var weapon = ItemCard.InHand(null!).Fill();
        // The card itself takes the tap that leads to the weapon choice.
        weapon.Add(new UiButton { Clicked = { popup.OnChooseWeaponButtonClicked } });
        canvas.Add(Shelf(Sheet(24,
            Row(16, Text("Fight raiders", Lettering.Title).Grow(), IconButton(Icons.Close).Does(popup.OnCloseClick).Named("CloseButton")),
            Labelled("Choose everybody by name", Toggle(false, popup.OnManualToggle).Named("ManualToggle").Out(out UiToggle manual)),
            new UiNode("Teams")
            {
                new UiRow { Spacing = 24, Align = At.UpperLeft },
                Column(Gap,
                    Text("You", Lettering.Subheading),
                    Names(popup.PlayerTeamInputs, 4, popup.PlayerTeamCoverInputs, 2).Out(out var ownNames),
                    Dropdown().Named("PlayerLeader").Out(out UiDropdown ownLeader),
                    Labelled("Level", Field().Out(out TextInput ownLevel))).Grow(),
                Column(Gap,
                    Text("Raiders", Lettering.Subheading),
                    Names(popup.OpposingTeamInputs, 6, popup.OpposingTeamCoverInputs, 4).Out(out var otherNames),
                    Dropdown().Named("OpposingLeader").Out(out UiDropdown otherLeader),
                    Labelled("Level", Field().Out(out TextInput otherLevel))).Grow(),
            },
            Row(32,
                new UiNode("WeaponCard") { ViewModel<ItemViewModel>(out _).Out(out var weaponCard), weapon }.Size(174, 243),
                Column(Gap,
                    Labelled("Weapon level", Field().Named("WeaponLevel").Out(out TextInput weaponLevel)),
                    Labelled("Heroes shoot from cover", Toggle(false).Named("AttackInCover").Out(out UiToggle attackInCover))).Grow()),
            MapEncounterPopupDesign.Choice(out var selector),
            Button("Fight").Does(popup.OnFightClick).Named("FightButton"))));
        (popup.ManualEditToggle, popup.AttackInCoverToggle) = (manual, attackInCover);
        (popup.PreBakedPlayerTeam, popup.PreBakedOpposingTeam) = (ownLeader, otherLeader);
        (popup.PlayerHeroLevelInput, popup.OpposingHeroLevelInput, popup.WeaponLevelInput) = (ownLevel, otherLevel, weaponLevel);
        // These two groups stand for the two ways of choosing a team, so that the popup can switch
        // each as a whole. The cover fields lie inside the name columns and go with them; the
        // level fields are in neither group.
        popup.ManualTeamsParents.AddRange([ownNames, otherNames]);
        popup.PreBakedTeamsParents.AddRange([ownLeader.Owner, otherLeader.Owner]);
        (popup.CurrentWeaponCard, popup.Selector, popup.SelectorScroll) = (weaponCard, selector, selector.Owner);
        return popup;
    }

    /// <summary>
    /// Needs a running story with both a global state and a map. Without them the popup stays as
    /// Design built it, with empty fields.
    /// </summary>
    protected override void Preview(HumanEnemiesTestPopup popup)
    {
        if (StoryManager.Instance is { GlobalState: { } session, MapController: { } map })
            popup.Show(session, map);
    }

    /// <summary>
    /// Appends to the given lists in the order on screen, heroes before covers, so an index in a
    /// list matches a row. A second call with the same lists would lengthen them. The player's 4 +
    /// 2 fields take 6 × 68 + 5 × 12 = 468 in height, the raiders' 6 + 4 take 788.
    /// </summary>
    private static UiNode Names(List<TextInput> heroes, int team, List<TextInput> covers, int places)
    {
        var column = Column(Gap);
        for (var i = 0; i < team; i++)
            Add(heroes, "Hero");
        for (var i = 0; i < places; i++)
            Add(covers, "Cover");
        return column;

        void Add(List<TextInput> fields, string hint)
        {
            column.Add(Input(hint).Size(0, FieldHeight).Out(out TextInput field));
            fields.Add(field);
        }
    }

    private static UiNode Field() => Input("").Size(140, FieldHeight);

    /// <summary>
    /// The text grows, which pushes the control to the far end of the row.
    /// </summary>
    private static UiNode Labelled(string text, UiNode control) => Row(16, Text(text, Lettering.Body, Colors.Ash).Grow(), control);
}
