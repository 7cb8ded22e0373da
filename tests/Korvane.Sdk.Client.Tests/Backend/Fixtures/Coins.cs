namespace Korvane.Sdk.Client.Tests.Backend.Fixtures;

using Korvane.Sdk.ModelFramework;

/// <summary>Every coin comes from here, so that a test can tell when one is lost.</summary>
public sealed class EarnCoins : ModelCommand
{
    public int Amount { get; set; }

    public override void Execute(ModelCommandContext context)
    {
        var diary = Diary.Of(context);
        diary.Earned += Amount;
        diary.Coins += Amount;
    }
}

/// <summary>Puts coins on the shelf, or takes them back.</summary>
public sealed class ShelveCoins : ModelCommand
{
    public int Amount { get; set; }

    public override void Execute(ModelCommandContext context)
    {
        var diary = Diary.Of(context);
        diary.Shelf ??= context.ModelService.CreateDynamicModel<Shelf>();
        diary.Coins -= Amount;
        diary.Shelf.Ref!.Coins += Amount;
    }
}

public sealed class EndowClub : ModelCommand
{
    public string Name { get; set; } = "";

    public int Amount { get; set; }

    public override void Execute(ModelCommandContext context)
    {
        Diary.Of(context).Coins -= Amount;
        context.CreateSharedModel(new Club { Name = Name, Coins = Amount });
    }
}

/// <summary>Gives coins to a club, or asks for some. Leaderboard and diary both remember how much was offered.</summary>
public sealed class DonateCoins : ModelCommand
{
    public Guid ClubId { get; set; }

    public int Amount { get; set; }

    public override void Execute(ModelCommandContext context)
    {
        var diary = Diary.Of(context);
        if (Amount > 0)
            diary.Coins -= Amount;

        diary.Paid += Amount;
        context.VexoContext.LeaderboardService.UpdateOrAdd("paid", context.PublicId.ToString(), Amount);
        context.PublishCommand(ClubId, new MoveCoins { Amount = Amount });
    }
}

public sealed class ReadLeaderboard : ModelCommand, IReadOnlyModelCommand
{
    public string Name { get; set; } = "";

    public override void Execute(ModelCommandContext context) => context.VexoContext.LeaderboardService.Get(Name, 100);
}

/// <summary>A club holds from none to a hundred coins. What doesn't fit goes back, and what is taken goes to the sender.</summary>
public sealed class MoveCoins : SharedCommand
{
    public int Amount { get; set; }

    public override void Execute(SharedCommandContext context)
    {
        var club = (Club)context.SharedModel;
        var moved = int.Clamp(club.Coins + Amount, 0, 100) - club.Coins;
        club.Coins += moved;
        context.SaveDiscoverable(new Note { Text = $"{club.Coins}" });
        var change = int.Max(Amount, 0) - moved;
        if (change > 0)
            context.SendTrustedCommand(new ReceiveCoins { Amount = change }, false);
    }
}

public sealed class ReceiveCoins : TrustedCommand
{
    public int Amount { get; set; }

    public override void Execute(ModelCommandContext context) => Diary.Of(context).Coins += Amount;
}
