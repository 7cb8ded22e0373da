namespace Ashmere.Content;

using System.Collections;
using Ashmere.Content.Figures;

/// <summary>Heroes of every class and two rotlings strike, shoot and flinch in turns. Every other time, guns are raised as against raiders.</summary>
public sealed class AttacksScene : DeveloperScene
{
    public override void Open(World world)
    {
        Atmosphere.Fight(world, Daylight.Day);
        world.ActiveScene.Add(Street.Build(Daylight.Day));
        var camera = Stage.Camera(world, new(0, 2.6f, -7.4f), new(0, 0.9f, 1.5f), 46);
        string[] heroes = ["Sereth", "Calder", "Ottilie", "Wrenna", "Tolvar", "Imre"];
        for (var i = 0; i < heroes.Length; i++)
            Drill(Stage.Place(world, Cast.Hero(heroes[i]), new((i % 3 - 1) * 1.6f, 0, i / 3 * 2.2f), yaw: 215));
        Drill(Stage.Place(world, Cast.Rotling(RotlingType.Regular), new(-1, 0, 4.6f), yaw: 215));
        Drill(Stage.Place(world, Cast.Rotling(RotlingType.Tank), new(1, 0, 4.6f), yaw: 215));

        void Drill(SceneObject figure) => camera.StartRoutine(Repeat(figure.Get<Animator>()!));
    }

    private static IEnumerator Repeat(Animator figure)
    {
        figure.SetFloat("reach", 1);
        while (true)
        {
            figure.SetFloat("takesAim", 1 - figure.GetFloat("takesAim"));
            figure.SetBool("raiseWeapon", true);
            yield return Wait.Seconds(0.7f);
            figure.SetFloat("meleeVariation", 1 - figure.GetFloat("meleeVariation"));
            figure.SetTrigger("attack");
            yield return Wait.Seconds(1.2f);
            figure.SetFloat("damageDirection", 1);
            figure.SetTrigger("damage");
            yield return Wait.Seconds(0.7f);
            figure.SetBool("raiseWeapon", false);
            yield return Wait.Seconds(0.8f);
        }
    }
}
