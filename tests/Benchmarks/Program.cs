if (args is ["bare", ..])
    Benchmarks.Drawing.BareRaylib.Run(picture: args.ElementAtOrDefault(1));
else
    BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
