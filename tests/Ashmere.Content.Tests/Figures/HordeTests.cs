namespace Ashmere.Content.Tests.Figures;

using Ashmere.Content.Figures;
using Ashmere.Model.Content;

public sealed class HordeTests
{
    [Fact]
    public void Walking_figures_leave_no_garbage()
    {
        var world = new World();
        for (var i = 0; i < 10; i++)
        {
            world.Copy(Cast.Rotling((RotlingType)(1 + i % 8))).Get<Animator>()!.SetFloat("speedY", 0.4f);
            world.Copy(Cast.Hero("Sereth")).Get<Animator>()!.SetBool("raiseWeapon", true);
        }

        Run(120);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Run(int frames)
        {
            for (var i = 0; i < frames; i++)
                world.Frame(1 / 50f);
        }
    }
}
