namespace Ashmere.Content.Screens;

using Ashmere.Combat;

/// <summary>Where the fight was, at dusk; the street for places that have no quiet hour.</summary>
public sealed class FoughtPlace : SceneComponent
{
    public static SceneObject Create() =>
        SceneDesign.Node("Place", [new FoughtPlace(), At("Street", Street.Build), At("Yard", Yard.Build), At("Quay", Quay.Build), At("UrbanAlley", Alley.Build),
            WithLamp("StreetDark", Street.Build), WithLamp("QuayDark", Quay.Build), .. CupTowns.Ids.Select(id => At(id, time => CupArena.Build(id, time)))]);

    protected override void OnEnable()
    {
        var environment = World.Find<CombatEnvironment>();
        // A cup has a town of its own.
        var fought = environment is TournamentCombatEnvironment cup ? cup.Backgrounds.Transform.Children.Select(town => town.Owner).FirstOrDefault(town => town.Active)?.Name : environment?.Owner.Name;
        List<SceneObject> places = [.. Transform.Children.Select(place => place.Owner)];
        var seen = places.Find(place => place.Name == fought) ?? places[0];
        places.ForEach(place => place.Active = place == seen);
    }

    /// <summary>Whoever wins there has lit it. It is seen between him and his companion.</summary>
    private static SceneObject WithLamp(string name, Func<Daylight, SceneObject> build) => At(name, time => build(time).WithLamp(time, isLit: true, new(0.02f, 0, 9), scale: 0.54f));

    private static SceneObject At(string name, Func<Daylight, SceneObject> build)
    {
        var place = SceneDesign.Node(name, new BuiltWhenSeen { Content = new Lazy<SceneObject>(() => Clear(build(Daylight.Dusk))) });
        place.Active = false;
        return place;
    }

    /// <summary>No rotling is left there, not even one that hung in a snare.</summary>
    private static SceneObject Clear(SceneObject place)
    {
        place.GetBelow<CombatHangingRotlingView>(includeInactive: true)?.Owner.Destroy();
        return place;
    }
}
