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

    /// <summary>The best first: what counts for an event or quest, then what suits the mission, then the strongest.</summary>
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
