namespace Ashmere.Model.Migrations;

using Newtonsoft.Json.Linq;
using Vexo.Sdk;

/// <summary>Battle passes know the checkpoint at their end, and their milestones what they need.</summary>
public sealed class PlayerModel_11_1_0_to_12_0_0() : PlayerMigration("12.0.0", "11.1.0")
{
    private const int BeginnerStep = 80;
    private const int SeasonStep = 400;

    /// <summary>Two milestones, of which the player had one, for each step.</summary>
    private static readonly string[] s_beginnerMilestones =
    [
        "ContentItem_ae0b4cec59814e7e8bad024a56dabb2c", "ContentItem_78aee905b5294c5c98d3d97d6a484a8b",
        "ContentItem_8ca8f7694542460ca713ef3c75b0b826", "ContentItem_3fee2cf2f5b14156b5f80c39fa12262e",
        "ContentItem_571282dbfa32452abea846a124812f56", "ContentItem_6f52bdb20dc14729bc409d6a17eb8066",
        "ContentItem_073281a9e6e2430c9da3142fb545f305", "ContentItem_35b63ef4ae3d40c7ad7354969d7df554",
        "ContentItem_238e85e379e64309ad3e34bb4d7cf2de", "ContentItem_b9228ddf318e47ce83edacfdba283ad7",
        "ContentItem_216362802cfd48cb833fb232185c40c5", "ContentItem_01c36be9df6546c7903add2767af6158",
        "ContentItem_7462547cfe1543e5a3f4102a239ea6c8", "ContentItem_7844717bee554e97a29b8f38e704eb2d",
        "ContentItem_824d3676411d4d93b3fe78816d7681a5", "ContentItem_cb538489a8fc43ecb40f396ee910a238",
        "ContentItem_3e0e7a0c3677495c834473cd5cc5fce2", "ContentItem_d1f1484d97854c8ab11b69671577288c",
        "ContentItem_27ee169ce7ca48f2bee905dc46243aa4", "ContentItem_9e5e38f4185e41d18d280b8c20c744a0",
        "ContentItem_60811c96d3dd4bfca622b68870e5cce1", "ContentItem_a8f5b462b1dd4ef9836df6384661fecf",
        "ContentItem_aa2d3f9244a24e99aa21d60ab9fe6a7f", "ContentItem_30aef7b008f345af922e01327c28a3c6",
        "ContentItem_f31fee355bd04bfa85ce12b1de9e42e9", "ContentItem_e21b6f99c8224d26bd055a12bf73cb80",
        "ContentItem_19c8f6b223304806a6cb7ace9856b180", "ContentItem_7672c029a791422f88cfe7a1b1a7991a",
        "ContentItem_71baf0c7670749348b66768ce78d78ce", "ContentItem_4e720904df3a4ca9a1c6ec0fb6510fc8",
    ];

    private static readonly string[] s_seasonMilestones =
    [
        "ContentItem_ddf5197b8f1d486290665264339435c6", "ContentItem_3413b14971a641d6a8fdf68e525c51f5",
        "ContentItem_5494bab1a5294b73ba9e33b19faed62d", "ContentItem_0f50a65c8b3b442d9d3a1fbce531c5d5",
        "ContentItem_b6677449e5ca477d865f91aad89c9822", "ContentItem_b5d41202c2e7442fbb78db5136cfde27",
        "ContentItem_dded7773d3374e62ad42377f99437aa2", "ContentItem_e51b1a32bd5348ac8fc9e7d0062807ac",
        "ContentItem_e5c495c231da47268f9df37436e51730", "ContentItem_6b199e8a75ef4f9aa4738b9c3933a2a8",
        "ContentItem_f16a71af947e47a28ec1f4a5e542fcf6", "ContentItem_2f3fa6ae0edd4a4e8eb9f154271c239f",
        "ContentItem_e095f769ab0a42b0bf649930c0f45afb", "ContentItem_bf7a5bc0f82a41da8409ebaedb56f84b",
        "ContentItem_500aeb4ac481437897c8990e02be6d4c", "ContentItem_35b5ea515ac34763a1ba933e742bf336",
        "ContentItem_f6958a031958491ab22fa23b9b51f883", "ContentItem_41096c0d9b0949b5819778812fc9329d",
        "ContentItem_e284963cbf1d43c9aba0ebbb19459d79", "ContentItem_98c60ddaab7548f0900fa4ffdda2c08e",
        "ContentItem_cefd640d3baf41adbb1bf06d765e027f", "ContentItem_502b6abae9f443f1bf439dd57be6a28a",
        "ContentItem_5ac2a928d5244cc593d1cc640b29d399", "ContentItem_a3ea5c5a7f574c409470e8edde205dd5",
        "ContentItem_242b3e5a44144073b2ecfb935a8306f1", "ContentItem_2922dd22b5974dec957b5e9ce7d667dc",
        "ContentItem_fc8cafd265a141c3a09979bbbde5ff04", "ContentItem_baa7781c8465457da644486242248c43",
        "ContentItem_99557e94b9484daea0855b017cba7d22", "ContentItem_1ec8655a91f3438ebb3a4df37d384085",
        "ContentItem_3a4645924b13498c8784fbda7976411a", "ContentItem_88903143393b450181436fbeacb71ae0",
        "ContentItem_fd601450fad84f8781d4fc183d398448", "ContentItem_1fbc8152c21a41a5a009168b5e6badd2",
        "ContentItem_a904e3ed975c4eea8fff975b84d50d21", "ContentItem_5751f2619f2f44ad9f872d8435bf3e80",
        "ContentItem_309ec093fc3c46d9b96da8831e135266", "ContentItem_daf3320f8c7240799c826af40965a76b",
        "ContentItem_6c453441265240368a6f8257e9951b6a", "ContentItem_8eb194df26a54d30ab73711a17019ec3",
    ];

    protected override bool Edit(JObject player, ILoggingService log)
    {
        if (Get<JObject>(player, "BattlePassModel") is not { } model
            || Get<JObject>(model, "BattlePassProgressItemIdToBattlePassProgressMap") is not { } passes)
            return true;
        if (Get<JObject>(passes, "BeginnerPassProgressItem") is { } beginnerPass)
        {
            log.Info(() => "Migrating Beginner Pass to be compatible with v12.0.0");
            Edit(beginnerPass, "BeginnerPassComplete", s_beginnerMilestones, BeginnerStep);
        }

        if (Get<JObject>(passes, "SeasonPassProgressItem") is { } seasonPass)
        {
            log.Info(() => "Migrating Season Pass to be compatible with v12.0.0");
            Edit(seasonPass, "SeasonPass10Complete", s_seasonMilestones, SeasonStep);
        }

        return true;
    }

    private static void Edit(JObject pass, string checkpoint, string[] milestones, int step)
    {
        pass["CustomCheckpoint"] = checkpoint;
        foreach (var milestone in pass["BattlePassProgress"] as JArray ?? [])
            if (Array.IndexOf(milestones, ReadText(milestone["Id"])) is var index and >= 0)
                milestone["TotalNumberOfProgressItems"] = index / 2 * step;
    }
}
