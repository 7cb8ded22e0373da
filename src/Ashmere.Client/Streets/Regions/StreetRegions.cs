namespace Ashmere.Map.Data;

using System.Text;
using Ashmere.Map.Features;
using Ashmere.Model.Map;
using Korvane.Sdk.Spatial;
using Newtonsoft.Json;

/// <summary>
/// Makes the files of regions from the streets that the player sees. They are asked for by addresses that end with the
/// token of a cell: "streets://regions/46920bcc.json".
/// </summary>
public sealed class StreetRegions : WorldService
{
    private const string Scheme = "streets";
    private static readonly JsonSerializerSettings s_settings = new() { DefaultValueHandling = DefaultValueHandling.Ignore };

    protected override void OnAttach()
    {
        IFeatureSource[] sources = [World.Use<MapExtract>(), new GrownTown()];
        World.Use<Downloads>().Answer(Scheme, address =>
        {
            var cell = S2CellId.FromToken(Path.GetFileNameWithoutExtension(address.AbsolutePath));
            if (!cell.IsValid)
                throw new ArgumentException($"{address} names no cell.");
            var regions = new RegionSurvey(sources, Ged.Instance.Where<MissionPlacement>(null)).FindRegions(cell);
            return Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(regions, s_settings));
        });
    }
}
