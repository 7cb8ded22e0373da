/*
 * Picks a hand-written report by the first argument; other arguments, "mix" without a folder
 * included, reach BenchmarkDotNet.
 */
using Benchmarks.Sounds;

if (args is ["bare", ..])
    Benchmarks.Drawing.BareRaylib.Run(picture: args.ElementAtOrDefault(1));
else if (args is ["sounds"])
    SoundReport.Run();
else if (args is ["mix", var folder])
    MixReport.Run(folder);
else
    BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
