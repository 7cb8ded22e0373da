/*
 * Shows five lines of text about the season that runs when Init is called. Each text is looked up
 * under a key that ends in the season's id, so every season needs its own five entries.
 */
namespace Ashmere.UX.Popup;

/// <summary>A new season, in five lines.</summary>
public sealed class QuestBoardSeasonsIntroPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    public void Init(CommandPipeline pipeline) => Controller.Bind(new QuestBoardSeasonsIntroPopupViewModel(pipeline));

    public sealed class QuestBoardSeasonsIntroPopupViewModel(CommandPipeline pipeline) : ViewModelBase
    {
        /// <summary>
        /// Kept from the start, so that all the lines stay with one season even if it ends
        /// meanwhile.
        /// </summary>
        private readonly string _seasonId = QuestHelpers.GetCurrentSeasonId(Ged.Instance, pipeline.Time);

        public string TextLineOne => Line("One");
        public string TextLineTwo => Line("Two");
        public string TextLineThree => Line("Three");
        public string TextLineFour => Line("Four");
        public string TextLineFive => Line("Five");

        public override void Event(string action, object? item, MviBindingBase? sender)
        {
            if (action == "Close")
                PopupManager.Instance.Close<QuestBoardSeasonsIntroPopup>();
        }

        private string Line(string number) => Localization.Instance.GetText($"QuestBoardSeasonsIntroPopup.Line{number}.{_seasonId}");
    }
}
