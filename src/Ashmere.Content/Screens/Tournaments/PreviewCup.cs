using Ashmere.Client.Services;
using Ashmere.StoryEngine;

namespace Ashmere.Content.Screens;

/// <summary>A cup for previews: that of the running game, or one that never polls.</summary>
internal static class PreviewCup
{
    public static TournamentController Controller
    {
        get
        {
            if (StoryManager.Instance.GlobalState is { } session)
                return session.TournamentController;
            PreviewGame game = PreviewGame.Current;
            var controller = new TournamentController();
            controller.Initialize(game.Pipeline, game.Player, null!, null!);
            return controller;
        }
    }
}
