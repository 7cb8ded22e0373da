/*
 * Builds the popup shown while a player travels to a rally flag or back, with a walker on a
 * landing stage under a reddened night sky. RallyFlagsViewModel feeds the texts and decides
 * through its flags which rows and buttons are active. Design hands the controller and four
 * buttons to the popup, then adds a Traveller, which needs the finished popup and turns the walker
 * when the direction changes.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>The landing stage, with the red star over the lake: a light sets out for it, or comes back.</summary>
public sealed class RallyTransitionPopupDesign : PopupDesign<RallyTransitionPopup>
{
    private static readonly Color s_star = Color.Hex("#FF5A45"), s_light = Color.Hex("#FFC9A8");

    protected override RallyTransitionPopup Design(UiNode canvas)
    {
        var night = Daylight.Night.Light;
        // The with expressions copy, so Daylight.Night itself stays as it is. SkyLower starts
        // again from the plain night colour and goes 30 percent of the way to Inks.Rot, in place
        // of what Reddened gave it.
        var red = Daylight.Night with { Light = LessonStages.Reddened(night, 0.5f) with { Disc = s_star, SkyLower = Color.Lerp(night.SkyLower, Inks.Rot, 0.3f) } };
        // Until IsTransitionComplete holds, the waiting sign stands in the foot; afterwards one
        // continue button does: arrive when not free roaming, walkOn when roaming outside the
        // grace time, stay within it. The cancel button depends on HasCurrentRallyFlag alone, so
        // it can stand beside any of these.
        canvas.Add(new UiNode("Journey")
        {
            new FadeEntrance(),
            new UiHitArea(),
            LandingStage.Create(red, s_light, returns: false, out var walk, number: 2),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Bottom(1000),
            ViewModel(out RallyFlagsViewModel vm).Out(out var controller),
            Text("", Lettering.Display with { Size = 132, LineHeight = 0.88f }, Colors.Ink, At.Middle, wrap: true).Size(600, 380)
                .Anchor(At.Top, At.Top, 114, -170).BindValue(() => vm.TravelTitle),
            new UiNode("Foot")
            {
                new UiColumn { Spacing = 24 },
                new SizeFitter { Height = true },
                new UiNode("Flare")
                {
                    new UiRow { Spacing = 24, Align = At.Left },
                    Avatar(null, 1, 116).BindPortrait(() => vm.CurrentRallyFlagOwnerPortrait),
                    Column(4,
                        Shrinking(Text("", Lettering.Title, Colors.Bone), 36).BindValue(() => vm.CurrentRallyFlagName),
                        Row(20,
                            Text("", Lettering.Subheading, Colors.Mist).BindValue(() => vm.CurrentRallyFlagOwnerName),
                            Text("", Lettering.Subheading, Colors.Lantern).BindValue(() => vm.CurrentRallyFlagTimeLeft).BindActive(() => vm.HasCurrentRallyFlag))).Grow(),
                }.Size(0, 140).BindActive(() => vm.HasRallyFlagToDisplay),
                Row(
                    20, Icon(Icons.Steps, 44, Colors.Lantern), Text("", Lettering.Subheading, Colors.Mist).BindValue(() => vm.TimerDescription),
                    Text("", Lettering.Subheading, Colors.Lantern).BindValue(() => vm.CurrentFreeRoamTimeLeft)).BindActive(() => vm.IsFreeRoaming),
                new UiNode("Way") { new UiRow { Align = At.Middle }, Waiting() }.Size(0, 136).BindActive(() => vm.IsTransitionComplete, negate: true),
                Column(0,
                    Continue("RallyTransitionPopup.Continue", "ContinueButton", out var arrive).BindActive(() => vm.IsFreeRoaming, negate: true),
                    Column(0,
                        Continue("FreeRoam.WalkOn", "WalkOnButton", out var walkOn).BindActive(() => vm.IsFreeRoamingGraceTime, negate: true),
                        Continue("RallyTransitionPopup.Continue", "StayButton", out var stay)
                            .BindActive(() => vm.IsFreeRoamingGraceTime)).BindActive(() => vm.IsFreeRoaming)).BindActive(() => vm.IsTransitionComplete),
                Localized(Button("", ButtonKind.Second, Icons.Safehouse), "RallyTransitionPopup.Cancel").Named("CancelButton")
                    .BindActive(() => vm.HasCurrentRallyFlag).Out(out var cancel),
            }.Size(960, 0).Anchor(At.Bottom, 0, 90),
        }.Fill().Beyond());
        var popup = new RallyTransitionPopup
        {
            SortOnTopDepth = true, MviController = controller, CancelButton = cancel.Get<UiButton>()!, ContinueButton = arrive,
            FreeRoamMovementPhaseContinueButton = walkOn, FreeRoamGraceTimeContinueButton = stay,
        };
        canvas.Add(new UiNode("Traveller") { new Traveller { Popup = popup, Walk = walk } });
        return popup;
    }

    protected override void Preview(RallyTransitionPopup popup)
    {
    }

    /// <summary>
    /// Out takes the UiButton for the popup while the node is returned, so that callers can go on
    /// to bind when it is active.
    /// </summary>
    private static UiNode Continue(string textId, string name, out UiButton button) => Localized(Button("", large: true), textId).Named(name).Out(out button);

    /// <summary>The same stage shows both ways.</summary>
    private sealed class Traveller : SceneComponent
    {
        /// <summary>
        /// Starts false to match the returns: false the stage was created with; if the two
        /// differed, the walker would head the wrong way.
        /// </summary>
        private bool _returns;

        public required RallyTransitionPopup Popup { get; set; }
        public required PierWalk Walk { get; set; }

        protected override void OnFrame()
        {
            // TurnRound swaps the ends and starts the walk afresh, so it may run only when the
            // direction changes; called on each frame it would hold the walker back. When GoesHome
            // turns true, one frame swaps the ends and the next returns here.
            if (Popup.GoesHome == _returns)
                return;
            _returns = Popup.GoesHome;
            Walk.TurnRound();
        }
    }
}
