/*
 * Shows the intro to free roaming over a landing stage at dusk, as a full-size node that fades in,
 * holds and fades out. The Animator drives that node's opacity through s_course. The popup
 * receives the same Animator together with the name of its last state.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

public sealed class StartOfFreeRoamPopUpDesign : PopupDesign<StartOfFreeRoamPopUp>
{
    private const string Gone = "Gone";
    private const float Seconds = 4.6f, FadeIn = 0.09f, FadeOut = 0.13f;

    /// <summary>
    /// Time runs from 0 to 1 over 4.6 seconds, and the smaller of the two ramps wins: alpha is 0.5
    /// at 0.045, 1 from 0.09 to 0.87, and 0.5 again at 0.935. At 1 the walk passes at once to Gone,
    /// which keeps alpha at 0.
    /// </summary>
    private static readonly AnimatorController s_course = new()
    {
        Rig = Rig.Self,
        Parameters = [],
        Layers =
        [
            new AnimatorLayer("Base",
                new AnimatorState("Walk", new Clip("Walk", Seconds, (pose, time, _) => pose[0].Alpha = Math.Clamp(MathF.Min(time / FadeIn, (1 - time) / FadeOut), 0, 1)))
                {
                    Transitions = [new(Gone) { ExitTime = 1, Seconds = 0 }],
                },
                new AnimatorState(Gone, new Clip(Gone, 1, (pose, _, _) => pose[0].Alpha = 0))),
        ],
    };

    protected override StartOfFreeRoamPopUp Design(UiNode canvas)
    {
        var animator = new Animator { Controller = s_course };
        canvas.Add(new UiNode("Intro")
        {
            new UiGroup(),
            new UiHitArea(),
            LandingStage.Create(Daylight.Dusk, Color.Hex("#FFF0C0"), returns: false, out _, number: 0),
            Localized(Shrinking(Text("", Lettering.Display with { Size = 178, LineHeight = 0.86f }, Colors.Ink, At.Middle, wrap: true), 78), "FreeRoam.Roaming")
                .Size(560, 340).Anchor(At.Top, At.Top, 114, -180),
            Shape(Colors.Ink.WithAlpha(0), lower: Colors.Ink).Bottom(576),
            Localized(Text("", Lettering.Body with { Size = 46 }, Colors.Bone, At.Middle, wrap: true), "FreeRoamFuel.Description").Bottom(190, 110, 110),
        }.Fill().Beyond().With(animator));
        // AnimatorHideState has to name a state of s_course, hence the shared constant.
        return new StartOfFreeRoamPopUp { _animator = animator, AnimatorHideState = Gone, SecondsBeforeAnimatorPlays = 0, SecondsBeforeCameraShifting = 2.6f };
    }

    protected override void Preview(StartOfFreeRoamPopUp popup) => popup.Initialize(null);
}
