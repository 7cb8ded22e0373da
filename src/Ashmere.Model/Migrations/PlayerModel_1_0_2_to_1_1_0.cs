namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Whoever began a chapter has completed all before it.</summary>
public sealed class PlayerModel_1_0_2_to_1_1_0() : CareerQuestMigration("1.1.0", "1.0.2")
{
    protected override bool Edit(JObject player, ILoggingService log)
    {
        CompleteCareerQuestHistory(player, onlyCompleted: false);
        CompleteCareerQuestCheckpoints(player);
        return true;
    }
}
