/*
 * Lays out the question whether to end free roaming, over a night scene by the lake. Design stacks
 * the scene, two shades, the prompt and the loading lights, and gives the popup a fade controller
 * each for the whole, the prompt and the lights. Two small components run by the frame: Lamps
 * moves the light along the three lamps, and WayHome starts the walk in the scene once the popup
 * says that it goes home.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class EndOfFreeRoamPopupDesign : PopupDesign<EndOfFreeRoamPopup>
{
    protected override EndOfFreeRoamPopup Design(UiNode canvas)
    {
        // Needed before the tree, whose buttons take its methods as handlers.
        var popup = new EndOfFreeRoamPopup();
        canvas.Add(new UiNode("Background")
        {
            new UiGroup().Out(out var whole),
            new UiHitArea(),
            LandingStage.Create(Daylight.Night, Color.Hex("#C8FFF0"), returns: true, out var walk, number: 1),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink.WithAlpha(0.88f)).Span(new(0, 0.16f), new(1, 0.38f)),
            Shape(Colors.Ink.WithAlpha(0.88f)).Span(At.LowerLeft, new(1, 0.16f)),
            new UiNode("Prompt")
            {
                new UiGroup().Out(out var question),
                ViewModel(out EndFreeRoamViewModel vm).Out(out var controller),
                Localized(Text("", Lettering.Display with { Size = 168, LineHeight = 0.86f }, Colors.Ink, At.Middle, wrap: true), "FreeRoam.GoHomeQuestion")
                    .Size(700, 330).Anchor(At.Top, At.Top, 114, -190),
                new UiNode("Foot")
                {
                    new UiColumn { Spacing = 24 },
                    new SizeFitter { Height = true },
                    new UiNode("Time")
                    {
                        new UiRow { Spacing = 22, Align = At.Middle },
                        Text("", Lettering.Label with { Size = 50 }, Colors.Mist).BindValue(() => vm.TimerDescription),
                        Text("", Lettering.Number with { Size = 84 }, Colors.Lantern).BindValue(() => vm.CurrentFreeRoamTimeLeft),
                    }.Size(0, 110),
                    Localized(Button("", large: true).Does(popup.OnStopClick), "FreeRoam.GoHome"),
                    Button("", ButtonKind.Second, Icons.Steps).Does(popup.OnCancelClick).BindValue(() => vm.CancelLabel).Out(out var cancel),
                }.Size(960, 0).Anchor(At.Bottom, 0, 90),
            }.Fill(),
            new UiNode("Loading")
            {
                new UiGroup().Out(out var loading),
                Lights(),
            }.Fill(),
        }.Fill().Beyond());
        // The button itself stays, whatever its label says; its steps icon shows only while the
        // view model reports movement.
        cancel.Find("Icon")!.BindActive(() => vm.IsMoving);
        popup._mviController = controller;
        // Each fade controller is put on the node that carries its group. The group of the whole
        // encloses the other two, so prompt and lights lie inside what it covers.
        popup._backgroundFadeController = whole.Owner.Add(new FadeController { CanvasGroup = whole });
        popup._actionPromptFadeController = question.Owner.Add(new FadeController { CanvasGroup = question });
        popup._loadingFadeController = loading.Owner.Add(new FadeController { CanvasGroup = loading });
        // On a node of its own beside the background, so it isn't part of any of the three groups.
        canvas.Add(new UiNode("WayHome") { new WayHome { Popup = popup, Walk = walk } });
        return popup;
    }

    protected override void Preview(EndOfFreeRoamPopup popup)
    {
        var game = PreviewGame.Current;
        popup.Initialize(game.Player.Player, game.Pipeline, null!, null!, canceledByPlayer: true);
    }

    /// <summary>Three lamps that take turns while the way home is looked up.</summary>
    private static UiNode Lights()
    {
        // The lamps are gathered in an array because they are used twice, in the row and for
        // Lamps. A lazy sequence would make new ones on the second pass, and the lamps on screen
        // would stay still.
        UiNode[] lamps = [.. Enumerable.Range(0, 3).Select(_ => Shape(Colors.Lantern, 17).Size(34, 34))];
        return Row(30, lamps).With(new Lamps { Shapes = [.. lamps.Select(lamp => lamp.Get<UiShape>()!)] }).Fit().Anchor(At.Bottom, 0, 150);
    }

    private sealed class Lamps : SceneComponent
    {
        public required UiShape[] Shapes { get; set; }

        protected override void OnFrame()
        {
            // 2.5 steps a second, so each lamp is lit for 0.4 seconds: at 1 second 2.5 is cut to
            // 2, the third lamp, and at 1.3 seconds 3.25 becomes 3, which wraps to the first.
            // Unscaled time keeps them going when the game's time is slowed or halted. Shapes must
            // not be empty, since its length is the divisor.
            var lit = (int)(World.Clock.UnscaledTime * 2.5) % Shapes.Length;
            for (var i = 0; i < Shapes.Length; i++)
                Shapes[i].Color = Colors.Lantern.WithAlpha(i == lit ? 1 : 0.28f);
        }
    }

    /// <summary>The light sets off as soon as it is clear that it does.</summary>
    private sealed class WayHome : SceneComponent
    {
        public required EndOfFreeRoamPopup Popup { get; set; }
        public required PierWalk Walk { get; set; }

        protected override void OnFrame()
        {
            // Asked anew in each frame, so Go is called again for as long as GoesHome holds, not
            // just once.
            if (Popup.GoesHome)
                Walk.Go();
        }
    }
}
