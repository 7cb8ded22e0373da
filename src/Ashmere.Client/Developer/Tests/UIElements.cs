/*
 * Holds element ids as constants in nested classes, one class for each screen, so that a caller
 * writes UIElements.MapHUD.Action.Shop and the compiler catches a mistyped name. A value joins the
 * screen's name, "Action" for what can be tapped, and the element's own name with dots.
 * UIElement.ElementId carries the same string on the screen's side, so a value changed here must
 * change there too, letter for letter.
 */
namespace Ashmere.Test;

/// <summary>What test runners and scripts find by id: panels, and in "Action" what can be tapped.</summary>
public static class UIElements
{
    /// <summary>
    /// A screen that lists only a panel has no Action class, and the panel's id has two parts
    /// instead of three.
    /// </summary>
    public static class Loading
    {
        public const string MainLoadingScreen = "Loading.MainLoadingScreen";
    }

    public static class MapHUD
    {
        /// <summary>
        /// Inside MapHUD the plain name Action means this class and hides the System.Action
        /// delegate; the same holds in the other screens that nest one.
        /// </summary>
        public static class Action
        {
            /// <summary>
            /// Constants are copied into the assemblies that use them, so after a change of value
            /// those must be built again too.
            /// </summary>
            public const string Shop = "MapHUD.Action.Shop";
            public const string Collection = "MapHUD.Action.Collection";
            public const string Map = "MapHUD.Action.Map";
            public const string Events = "MapHUD.Action.Events";
            public const string Social = "MapHUD.Action.Social";
        }
    }

    public static class MapEncounterPopup
    {
        public static class Action
        {
            public const string Fight = "MapEncounterPopup.Action.Fight";
        }
    }

    public static class MissionEndPopup
    {
        public static class Action
        {
            /// <summary>
            /// The value ends in ClaimButton and not in Claim, so an id can't be worked out from
            /// the constant's name.
            /// </summary>
            public const string Claim = "MissionEndPopup.Action.ClaimButton";
        }
    }

    public static class RewardPopup
    {
        public static class Action
        {
            /// <summary>
            /// In this screen the values end in Button while the constants don't: OpenRewards
            /// stands for "RewardPopup.Action.OpenButton".
            /// </summary>
            public const string OpenRewards = "RewardPopup.Action.OpenButton";
            public const string RevealRewards = "RewardPopup.Action.RevealButton";
            public const string Ok = "RewardPopup.Action.OkButton";
        }
    }

    public static class CollectionPopup
    {
        public static class Action
        {
            public const string AllTab = "CollectionPopup.Action.AllTab";
            public const string HeroesTab = "CollectionPopup.Action.HeroesTab";
            public const string WeaponsTab = "CollectionPopup.Action.WeaponsTab";
            public const string ItemsTab = "CollectionPopup.Action.ItemsTab";
            public const string SortBy = "CollectionPopup.Action.SortBy";
            public const string CollectibleCard = "CollectionPopup.Action.CollectibleCard";
        }
    }

    public static class SocialWidget
    {
        public static class Action
        {
            public const string JoinLeaveButton = "SocialWidget.Action.JoinLeaveButton";
        }
    }

    public static class QuestPopup
    {
        /// <summary>
        /// Without the Action part, since this is a panel and nothing to tap.
        /// </summary>
        public const string LoadingOverlay = "QuestPopup.LoadingOverlay";
    }

    public static class SessionStartPopup
    {
        public static class Action
        {
            /// <summary>
            /// Written with two capitals, unlike the Ok of PlayerLevelUpPopup; a comparison by
            /// exact characters tells the two spellings apart.
            /// </summary>
            public const string OK = "SessionStartPopup.Action.OK";
        }
    }

    public static class AcceptTermsPopup
    {
        public static class Action
        {
            public const string Agree = "AcceptTermsPopup.Action.Agree";
        }
    }

    public static class AccountLinkPopup
    {
        public static class Action
        {
            public const string Decline = "AccountLinkPopup.Action.Decline";
        }
    }

    public static class GuildJoinPopup
    {
        public static class Action
        {
            public const string Close = "GuildJoinPopup.Action.Close";
            public const string Join = "GuildJoinPopup.Action.Join";
            public const string Search = "GuildJoinPopup.Action.Search";
        }
    }

    public static class ShopPopup
    {
        public static class Action
        {
            public const string ShopItemBasic = "ShopPopup.Action.ShopItemBasic";
            public const string ShopItemFeature = "ShopPopup.Action.ShopItemFeature";
        }
    }

    public static class PlayerLevelUpPopup
    {
        public static class Action
        {
            /// <summary>
            /// MissionEndPopup has a Claim as well; the screen's name at the front keeps the two
            /// ids apart.
            /// </summary>
            public const string Claim = "PlayerLevelUpPopup.Action.Claim";
            public const string Ok = "PlayerLevelUpPopup.Action.Ok";
        }
    }

    public static class RotlingIntroductionPopup
    {
        public static class Action
        {
            public const string Dismiss = "RotlingIntroductionPopup.Action.Dismiss";
        }
    }
}
