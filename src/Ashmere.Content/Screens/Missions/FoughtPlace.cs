namespace Ashmere.Content.Screens;

using Ashmere.Combat;

/// <summary>Where the fight was, when it is over; the street for places that have no quiet hour.</summary>
public sealed class FoughtPlace : SceneComponent
{
    public static SceneObject Create() =>
        SceneDesign.Node("Place", [new FoughtPlace(), At("Street", Street.Build), At("Yard", Yard.Build), At("Quay", Quay.Build), At("UrbanAlley", Alley.Build),
            WithLamp("StreetDark", Street.Build), WithLamp("QuayDark", Quay.Build), .. FightPlaces.Landmarks.Select(place => At(place.Name, place.Build)),
            .. CupTowns.Ids.Select(id => At(id, time => CupArena.Build(id, time)))]);

    protected override void OnEnable()
    {
        var environment = World.Find<CombatEnvironment>();
        // A cup has a town of its own.
        var fought = environment is TournamentCombatEnvironment cup
            ? cup.Backgrounds.Transform.Children.Select(town => town.Owner).FirstOrDefault(town => town.Active)?.Name
            : environment?.Owner.Name;
        List<SceneObject> places = [.. Transform.Children.Select(place => place.Owner)];
        var seen = places.Find(place => place.Name == fought) ?? places[0];
        foreach (var hour in seen.Transform.Children)
            hour.Owner.Active = hour.Owner.Name == ResultStages.Hour.Name;
        places.ForEach(place => place.Active = place == seen);
    }

    /// <summary>Whoever wins there has lit it. It is seen between him and his companion.</summary>
    private static SceneObject WithLamp(string name, Func<Daylight, SceneObject> build) => At(name, time =>
    {
        SceneObject dark = Lamp(time, isLit: false), lit = Lamp(time, isLit: true);
        var place = build(time);
        place.AddChild(SceneDesign.Node("FirstLight", new FirstLight { Dark = dark, Lit = lit }, dark, lit));
        return place;
    });

    private static SceneObject Lamp(Daylight time, bool isLit) => new SceneObject("Lamp").WithLamp(time, isLit, new(0.02f, 0, 9), scale: 0.54f);

    private static SceneObject At(string name, Func<Daylight, SceneObject> build)
    {
        var place = SceneDesign.Node(name, Hour(Daylight.Dusk), Hour(Daylight.Night));
        place.Active = false;
        return place;

        SceneObject Hour(Daylight time) => SceneDesign.Node(time.Name, new BuiltWhenSeen { Content = new Lazy<SceneObject>(() => Clear(build(time))) });
    }

    /// <summary>No rotling is left there, not even one that hung in a snare.</summary>
    private static SceneObject Clear(SceneObject place)
    {
        place.GetBelow<CombatHangingRotlingView>(includeInactive: true)?.Owner.Destroy();
        return place;
    }
}
