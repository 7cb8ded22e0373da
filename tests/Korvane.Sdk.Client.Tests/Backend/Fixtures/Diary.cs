/*
 * Defines the models of a small game and the commands that tests run on them. A player's command
 * fetches the diary through Diary.Of and changes it, or asks a service for something through its
 * context. Clubs are shared, so a player's command can't change one directly: it publishes a
 * SharedCommand to the club's id, and that command answers with a TrustedCommand that runs on a
 * diary. JoinClub, AddMember and ReceiveThanks show the whole round.
 */
namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.ModelFramework.Migration;
using Vexo.Sdk;

/// <summary>The player of a very small game: somebody who writes a diary and founds clubs.</summary>
[UnmarkedVersion("1.0.0")]
public sealed class Diary : PrimaryModel
{
    public List<string> Lines { get; set; } = [];

    /// <summary>
    /// Null until the first command that needs a shelf creates it; later ones reuse it.
    /// </summary>
    public DynamicModelRef<Shelf>? Shelf { get; set; }

    public int Coins { get; set; }

    /// <summary>
    /// EarnCoins raises this together with Coins, and spending leaves it alone, so a test can
    /// compare it with the coins found in diary, shelf and clubs.
    /// </summary>
    public int Earned { get; set; }

    /// <summary>
    /// DonateCoins adds its Amount whatever the club accepts, requests included: giving 30 and then
    /// asking for 10 leaves 20.
    /// </summary>
    public int Paid { get; set; }

    /// <summary>
    /// Relies on the diary being second in the service's list of models. With another order the
    /// cast throws.
    /// </summary>
    public static Diary Of(ModelCommandContext context) => (Diary)context.ModelService.GetAllModels()[1];
}

/// <summary>A model that is stored apart from the diary.</summary>
public sealed class Shelf : Model
{
    public List<string> Books { get; set; } = [];

    public int Coins { get; set; }
}

public sealed class Club : SharedModel, IDiscoverableModel
{
    public string Name { get; set; } = "";

    public List<string> Members { get; set; } = [];

    public int Coins { get; set; }

    /// <summary>
    /// The club's name is the id under which it can be found, and the record holds just what a
    /// finder needs to load the club.
    /// </summary>
    public (string Id, IDiscoverable Record) Announce(Guid sharedModelId) => (Name, new ClubAddress { ClubId = sharedModelId });
}

/// <summary>Leads to a club whose name is known.</summary>
public sealed class ClubAddress : ISearchable
{
    public Guid ClubId { get; set; }

    /// <summary>
    /// The query "All" matches whatever the parameters are, and other queries match nothing.
    /// </summary>
    public bool Matches(string queryName, string[] parameters) => queryName == "All";
}

public sealed class WriteLine : ModelCommand
{
    public string Text { get; set; } = "";

    public override void Execute(ModelCommandContext context) => Diary.Of(context).Lines.Add(Text);
}

public sealed class WriteLineLater : ModelCommand
{
    public string Text { get; set; } = "";

    public override async Task ExecuteAsync(ModelCommandContext context)
    {
        // Yielding makes the command truly asynchronous: the line is added in a continuation, so a
        // caller that doesn't await the task may not see it yet.
        await Task.Yield();
        Diary.Of(context).Lines.Add(Text);
    }
}

public sealed class TearPage : ModelCommand
{
    /// <summary>
    /// Throws before it touches a model, which gives tests a command that fails and leaves the
    /// diary as it was.
    /// </summary>
    public override void Execute(ModelCommandContext context) => throw new InvalidOperationException("The page holds");
}

public sealed class BuyBook : ModelCommand
{
    public string Title { get; set; } = "";

    public override void Execute(ModelCommandContext context)
    {
        // Changes two models in one command, the shelf and the diary, so both have to be saved or
        // sent for the purchase to be complete.
        var diary = Diary.Of(context);
        diary.Shelf ??= context.ModelService.CreateDynamicModel<Shelf>();
        diary.Shelf.Ref!.Books.Add(Title);
        diary.Lines.Add($"bought {Title}");
    }
}

public sealed class FoundClub : ModelCommand, IReadOnlyModelCommand
{
    public string Name { get; set; } = "";

    /// <summary>
    /// The founder doesn't become a member; that takes a JoinClub.
    /// </summary>
    public override void Execute(ModelCommandContext context) => context.CreateSharedModel(new Club { Name = Name });
}

public sealed class VisitClub : ModelCommand, IReadOnlyModelCommand
{
    public Guid ClubId { get; set; }

    public bool Leave { get; set; }

    public override void Execute(ModelCommandContext context)
    {
        if (Leave)
            context.UnloadSharedModel(ClubId);
        else
            context.LoadSharedModel(ClubId);
    }
}

public sealed class JoinClub : ModelCommand
{
    public Guid ClubId { get; set; }

    public string[] Names { get; set; } = [];

    public override void Execute(ModelCommandContext context)
    {
        // Each name is a command of its own, so two names bring two members and two thanks, and an
        // empty array publishes nothing.
        foreach (var name in Names)
            context.PublishCommand(ClubId, new AddMember { Name = name });
    }
}

/// <summary>Joins the club, which thanks the player who brought the member.</summary>
public sealed class AddMember : SharedCommand
{
    public string Name { get; set; } = "";

    public override void Execute(SharedCommandContext context)
    {
        ((Club)context.SharedModel).Members.Add(Name);
        // This command runs on the club and has no diary at hand, so the thanks must travel as a
        // command too.
        context.SendTrustedCommand(new ReceiveThanks { Name = Name }, false);
    }
}

/// <summary>Asks everything of the platform that answers later.</summary>
public sealed class AskAround : ModelCommand, IReadOnlyModelCommand
{
    public override void Execute(ModelCommandContext context)
    {
        var leaderboards = context.VexoContext.LeaderboardService;
        // Bo and Cy each get a second score below the first, 7 then 6 and 9 then 4, so the two
        // conditional calls meet opposite cases. Ed is asked about without getting a score here.
        leaderboards.Replace("pages", "Ada", 5);
        leaderboards.ReplaceWhenGreater("pages", "Bo", 7);
        leaderboards.ReplaceWhenGreater("pages", "Bo", 6);
        leaderboards.ReplaceWhenLess("pages", "Cy", 9);
        leaderboards.ReplaceWhenLess("pages", "Cy", 4);
        leaderboards.UpdateOrAdd("pages", "Di", 3);
        leaderboards.UpdateOrAdd("pages", "Di", 2);
        leaderboards.Get("pages", 3);
        leaderboards.GetPosition(1, "pages", "Di");
        leaderboards.GetPosition(2, "pages", "Ed");
        context.CheckName(3, "Ada");
        context.CheckText(4, "Dear diary");
    }
}

public sealed class ReceiveThanks : TrustedCommand
{
    public string Name { get; set; } = "";

    public override void Execute(ModelCommandContext context) => Diary.Of(context).Lines.Add($"thanks for {Name}");
}
