namespace Ashmere;

using System.Collections;
using System.Globalization;
using System.Numerics;
using Ashmere.Content;
using Ashmere.StoryEngine;
using Ashmere.UX.Popup;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

// The pupil as players are: he never waits the same, and now and then has something else in mind.
internal sealed partial class ScriptPlayer
{
    private const double LongestWait = 5, LongestPress = 1.5;

    /// <summary>Null for somebody without any.</summary>
    private Random? _whims;

    private double PressSeconds => _whims == null ? 0.1 : _whims.NextDouble() * 0.15;

    /// <summary>Null when there is nothing to do but wait.</summary>
    private IEnumerator? FollowWhims(Random whims)
    {
        var move = whims.Next(3) > 0 ? Obey() : whims.Next(8) switch
        {
            0 => Hold([Key.Escape], (float)PressSeconds),
            1 => TapSomewhere(whims),
            2 => Close(givesUp: false),
            3 => RaiseCard(whims),
            _ => FindAny(whims) is { } any ? Click(Middle(any)) : null,
        };
        return move == null ? null : Dawdle();

        // Whoever has aimed taps there, whatever has come in between.
        IEnumerator Dawdle()
        {
            yield return Pause((float)(LongestWait * Math.Pow(whims.NextDouble(), 6)));
            yield return move;
        }
    }

    /// <summary>Each control that a finger reaches is as likely as the others, but for the settings: they would only lead out of the game.</summary>
    private UiControl? FindAny(Random whims)
    {
        UiControl? any = null;
        var count = 0;
        Find<UiControl>(c =>
        {
            if (c.Answers && TakesFingers(c) && c.Owner.GetAbove<PlayerEditPopup>() == null && whims.Next(++count) == 0)
                any = c;
            return false;
        });
        return any;
    }

    private IEnumerator TapSomewhere(Random whims)
    {
        var place = new Vector2(whims.Next(100, 980), whims.Next(300, 1700));
        return Drag(place, place, PressSeconds);
    }

    /// <summary>Before any lesson about it, or in its middle.</summary>
    private IEnumerator RaiseCard(Random whims)
    {
        for (var steps = whims.Next(3, 9); steps > 0; steps--)
        {
            yield return TapSoon("UpgradeButton")
                ?? (Find<CardFace>(face => face.CanUpgrade && face.Owner.Get<UiControl>() is { } card && TakesFingers(card)) is { } ready
                    ? Click(Middle(ready.Owner.Get<UiControl>()!))
                    : PopupManager.Instance.IsOpen<CollectionPopup>() ? null : TapSoon("CardsTab"));
            yield return Pause((float)whims.NextDouble());
        }
    }

    /// <summary>Now and then lets go just as something happens.</summary>
    private IEnumerator Linger(Random whims, Vector2 place)
    {
        var target = _input.Under(place);
        target = target?.GetAbove<UiControl>()?.Owner ?? target;
        var screen = target?.GetAbove<PopupBase>()?.GetType().Name;
        Console.Write(string.Create(CultureInfo.InvariantCulture, $"{world.Clock.RealTime,7:0.00}  taps {target?.Name ?? "nothing"} of {screen}"));
        if (whims.Next(4) == 0)
        {
            GameEvent? news = null;
            GameEventDelegate hear = (e, _) => news = IsRegular(e) ? news : e;
            var story = StoryManager.Instance;
            story.AlwaysSendGameEventListeners += hear;
            for (var end = world.Clock.RealTime + LongestPress; news == null && world.Clock.RealTime < end;)
                yield return null;
            story.AlwaysSendGameEventListeners -= hear;
            for (var frames = whims.Next(4); frames > 0; frames--)
                yield return null;
            Console.Write(news == null ? ", long" : $" until {news}");
        }

        Console.WriteLine();
    }

    private static bool IsRegular(GameEvent e) => e is GameEvent.Ping or GameEvent.OnLocationUpdated || e.ToString().EndsWith("Pulse", StringComparison.Ordinal);
}
