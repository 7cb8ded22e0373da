namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Screens;
using Korvane.Sdk.Core;
using Korvane.Sdk.UX.Popup;

/// <summary>
/// Popups with example data, each opened on the one before: `./play --scene "Screen PreCombatDialog +MessagePopup Tooltip"`.
/// After a plus the ones below stay in sight; one after a minus comes and goes, and after a tilde its list scrolls.
/// </summary>
public sealed class ScreenScene : DeveloperScene
{
    private const float SecondsOpen = 0.5f;

    public override void Open(World world)
    {
        AssetHolder.Resources = DesignerAssets.Make;
        world.SceneSource = SceneDesign.Find;
        Localization.Instance = new PackagedTexts();
        Atmosphere.Fight(world, Daylight.Dusk);
        world.ActiveScene.Add(Street.Build(Daylight.Dusk));
        Stage.Camera(world, new(0, 1.7f, -4), new(0, 1.6f, 20), 60);
        world.Keep(PopupDesign.SharedCamera());
        foreach (var word in Words.DefaultIfEmpty("MessagePopup"))
        {
            Find(word.TrimStart('+', '-', '~')).OpenPreview(word[0] == '+' ? PopupManager.OpenFlags.Additive : PopupManager.OpenFlags.Default);
            if (word[0] == '-')
                PopupManager.Instance.StartRoutine(ComeAndGo(word[1..]));
            if (word[0] == '~')
                PopupManager.Instance.StartRoutine(Scroll());
        }
    }

    private static IEnumerator ComeAndGo(string name)
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsOpen);
            PopupManager.Instance.CloseTop();
            yield return Wait.Seconds(SecondsOpen);
            Find(name).OpenPreview();
        }
    }

    private static IEnumerator Scroll()
    {
        const double turn = 6;
        while (true)
        {
            if (PopupManager.Instance.FindTopmostPopup()?.Owner.GetBelow<ScrollView>() is { } list)
                list.VerticalPosition = 0.5f + 0.5f * (float)Math.Cos(World.Current.Clock.Time * Math.Tau / turn);
            yield return null;
        }
    }

    private static new PopupDesign Find(string name) => SceneDesign.All.OfType<PopupDesign>().FirstOrDefault(d => d.Name == name)
        ?? throw new ArgumentException($"There is no popup {name}. There are: {string.Join(", ", SceneDesign.All.OfType<PopupDesign>().Select(d => d.Name))}.");
}
