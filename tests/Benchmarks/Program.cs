if (args is ["bare"])
    Benchmarks.Drawing.BareRaylib.Run();
else
    BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
