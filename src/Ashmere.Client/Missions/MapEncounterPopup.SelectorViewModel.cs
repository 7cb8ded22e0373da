namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Ashmere.UX.ViewModel;

public sealed partial class MapEncounterPopup
{
    public enum SelectorType
    {
        Weapon = 0,
        Hero = 1,
    }

    /// <summary>
    /// First those that win, and of them whatever counts for something as well. Then, for each sign, the strongest of each class that bears it, so that nobody has
    /// to search for it. What the mission forbids comes last.
    /// </summary>
    /// <param name="places">How many of them go.</param>
    public static List<T> Offer<T>(List<T> cards, int places = 1) where T : ItemViewModel
    {
        List<T> byPower = [.. cards.OrderBy(card => card.IsRarityTooLow).ThenByDescending(card => PlayerModelHelpers.GetPowerDisplayValue(card.Item, Ged.Instance))],
            allowed = byPower.FindAll(card => !card.IsRarityTooLow);
        var items = allowed.ConvertAll(card => card.Item);
        // In a team, whoever is about as strong as its last place asks for.
        var strong = items.Take(places - 1).Concat(Loadout.GetStrong([.. items.Skip(places - 1)])).ToHashSet();
        Predicate<T>[] signs =
            [card => card.ShowActiveMultiplierIcon, card => card.ShowActiveTokenIcon, card => card.ShowActiveQuestIcon, card => card.ShowActiveSinglePlayerQuestIcon];
        return
        [
            .. DesignedSort(allowed.FindAll(card => strong.Contains(card.Item))).OrderByDescending(card => card.HooksValue)
                // What all of them bear tells nothing.
                .Concat(signs.Select(allowed.FindAll).Where(bearers => bearers.Count < allowed.Count)
                    .SelectMany(bearers => bearers.DistinctBy(card => card.WeaponDef?.WeaponClass ?? card.HeroDef?.WeaponClass)))
                .Concat(byPower).Distinct(),
        ];
    }

    /// <summary>What counts for an event or quest, then what suits the mission, then the strongest.</summary>
    public static List<T> DesignedSort<T>(List<T> list) where T : ItemViewModel =>
    [
        .. list.OrderByDescending(card => card.ShowActiveTokenIcon)
            .ThenByDescending(card => card.ShowActiveQuestIcon)
            .ThenByDescending(card => card.ShowActiveSinglePlayerQuestIcon)
            .ThenByDescending(card => card.PowerModifier)
            .ThenByDescending(card => PlayerModelHelpers.GetPowerDisplayValue(card.Item, Ged.Instance))
            .ThenByDescending(card => card.Rarity),
    ];

    /// <summary>The mission asks for rarer cards.</summary>
    public static void ExplainUnfit(ItemViewModel card, MviBindingBase? place)
    {
        if (place != null)
            Tooltip.ExplainAbove(place.Owner, card.RarityTooLowText);
    }

    /// <summary>The heroes or weapons that the player can take along. A tap takes one at once.</summary>
    /// <param name="controller">Equips them.</param>
    /// <param name="popup">Hears of it.</param>
    /// <param name="originalId">Who was chosen before.</param>
    public sealed class SelectorViewModel(MapController controller, ISelectorPopup popup, string? originalId) : ViewModelBase
    {
        public List<ItemViewModel> List
        {
            get;
            set
            {
                field = value;
                value.ForEach(card => card.IsCardSelected = card.Id == originalId);
                Order = new(value);
            }
        } = [];

        public CardOrder Order { get; private set; } = new([]);
        public SelectorType Selector { get; set; } = SelectorType.Hero;

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            if (action != "Select" || item is not ItemViewModel card)
                return;
            if (card.IsRarityTooLow)
            {
                RevertChanges();
                ExplainUnfit(card, sender);
                return;
            }

            var lesson = Selector == SelectorType.Hero ? RiggedFeature.OnlyAllowHeroChoiceWithId : RiggedFeature.OnlyAllowItemWithId;
            if (StoryManager.Instance.GetRigParameter(lesson) is string wanted && wanted != card.Id)
            {
                LessonGuide.Refuse();
                return;
            }

            Choose(card.Id);
            popup.OnChoose(card.Id, card.ItemDef.Type);
        }

        /// <summary>Marks the next card, or the one before, and answers its place.</summary>
        public int Lead(int way)
        {
            var next = Math.Clamp(List.FindIndex(card => card.IsCardSelected) + way, 0, List.Count - 1);
            foreach ((var i, var card) in List.Index())
                card.IsCardSelected = i == next;
            MarkDirty();
            return next;
        }

        public void TakeMarked() => Event("Select", List.Find(card => card.IsCardSelected), null);

        public void RevertChanges()
        {
            if (originalId != null)
                Choose(originalId);
        }

        private void Choose(string id)
        {
            if (Selector == SelectorType.Hero)
                controller.ChooseCompanion(id);
            else
                controller.ChooseWeapon(id);
        }
    }
}
