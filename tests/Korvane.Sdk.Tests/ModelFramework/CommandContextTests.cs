/*
 * Checks the text moderation and wallet helpers of the command context by running small commands
 * in a TestGame. The platform behind the game records its calls and returns preset answers, so the
 * tests can tell which service was reached.
 */
namespace Korvane.Sdk.Tests.ModelFramework;

using Korvane.Sdk.ModelFramework;

public sealed class CommandContextTests
{
    private readonly TestGame _game = new();

    [Theory]
    [InlineData(true, 100, "Name is longer than 100 characters (Parameter 'name')")]
    [InlineData(false, 1000, "Text is longer than 1000 characters (Parameter 'text')")]
    public void Texts_are_moderated_up_to_a_length(bool isName, int longest, string error)
    {
        Check(new string('x', longest));
        Assert.Single(_game.Platform.Calls, call => call.StartsWith("ModerationService.CheckValue("));

        Assert.Equal(error, Assert.Throws<ArgumentException>(() => Check(new string('x', longest + 1))).Message);
        Assert.Throws<ArgumentNullException>(() => Check(null!));
        // The count is still one, so text that is too long or null is refused before the
        // moderation service is asked.
        Assert.Single(_game.Platform.Calls, call => call.StartsWith("ModerationService.CheckValue("));

        void Check(string value) => _game.Run(context =>
        {
            if (isName)
                context.CheckName(1, value);
            else
                context.CheckText(1, value);
        });
    }

    [Fact]
    public void A_wallet_is_created_only_for_a_player_without_one()
    {
        _game.Run(context => context.LoadOrCreateWallet());
        var id = Guid.NewGuid();
        // With an id in place the second run loads that wallet, so the list below holds one
        // creation and one load.
        _game.Platform.Answers["WalletService.WalletId"] = id;
        _game.Run(context => context.LoadOrCreateWallet());

        Assert.Equal(["WalletService.Create(WalletModel)", $"SharedModelService.LoadSharedModel({id})"], _game.Platform.Calls);
    }
}
