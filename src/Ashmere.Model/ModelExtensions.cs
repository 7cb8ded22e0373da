namespace Ashmere.Model;

using System.Buffers.Binary;
using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public static class ModelExtensions
{
    /// <summary>Keeps numbers that follow each other far apart.</summary>
    private const long Spread = -7046029254386353131;

    /// <summary>The game data of the running command's session.</summary>
    public static Ged GetGed(this ModelCommandContext context) =>
        context.ContentManager.GetContent<Ged>(Game.MainData);

    /// <summary>The row of a player's, a mission's or a card's level.</summary>
    public static PlayerLevel GetPlayerLevel(this Ged ged, int level) =>
        ged.Get<PlayerLevel>(level.ToString(CultureInfo.InvariantCulture));

    /// <summary>The reward's row for exactly this level.</summary>
    public static Gacha? FindGacha(this Ged ged, string? name, int level) => ged.Gacha?.Find(row => row.Name == name && row.Level == level);

    /// <summary>Another id that client and backend find alike, for which chance is no use.</summary>
    public static Guid Derive(this Guid id, long number)
    {
        Span<byte> bytes = stackalloc byte[16];
        id.TryWriteBytes(bytes);
        BinaryPrimitives.WriteInt64LittleEndian(bytes, BinaryPrimitives.ReadInt64LittleEndian(bytes) ^ (number * Spread));
        return new Guid(bytes);
    }

    /// <summary>For a reward that isn't scaled.</summary>
    public static GachaGenerator CreateGachaGenerator(
        this ModelCommandContext context, PlayerModel player, string gachaName, int level, int seed, GachaSource source) =>
        new(
            context.GetGed(),
            gachaName,
            level,
            player,
            seed,
            context.Time,
            source,
            amountMultiplier: 1,
            differentMultiplier: 1,
            lootListItemCountMultiplier: 1,
            dropItemAmountMultiplier: 1,
            context.VexoContext.LoggingService,
            intendedGivenTime: 0);
}
