namespace Ashmere.Tests;

using System.Diagnostics;

public sealed class LaunchTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;
    private readonly TextWriter _terminal = Console.Error;

    public void Dispose()
    {
        Console.SetError(_terminal);
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task A_second_game_in_the_same_folder_says_why_it_does_not_start()
    {
        Assert.Null(DataFolder.Take(_folder));
        Console.SetError(TextWriter.Null);
        TerminalLog.Keep(_folder);
        var (code, text) = await Start("--data", _folder);
        Console.Error.WriteLine("The first goes on.");
        Assert.Equal(1, code);
        Assert.Equal($"Ashmere is already running with the folder {_folder}. For a second game choose another: --data FOLDER\n", text);
        // Who starts it with a double click sees no terminal.
        Assert.EndsWith(text + "The first goes on.\n", File.ReadAllText(Path.Combine(_folder, "log.txt")));
    }

    [Fact]
    public async Task A_folder_that_can_not_be_written_is_told_in_one_line()
    {
        var file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "mine");
        var (code, text) = await Start("--data", file);
        Assert.Equal(1, code);
        Assert.StartsWith($"Ashmere can't keep your game in {file}. ", text);
        Assert.Equal(text.Length - 1, text.IndexOf('\n'));
        Assert.Equal("mine", File.ReadAllText(file));
    }

    [Fact]
    public async Task A_save_of_a_newer_game_is_told_and_every_file_stays_as_it_is()
    {
        string data = Path.Combine(_folder, "data"), script = Path.Combine(_folder, "script.txt"), saved = Path.Combine(AppContext.BaseDirectory, "Saves", "Winter");
        Directory.CreateDirectory(data);
        foreach (var file in Directory.GetFiles(saved))
            File.Copy(file, Path.Combine(data, Path.GetFileName(file)));
        // One of the models that the player shares with others is enough.
        var shared = Directory.GetFiles(data, "Model*-*.txt")[0];
        var model = ModelEnvelope.Load(SealedFile.Open(File.ReadAllBytes(shared)), null);
        model.ModelVersion = "99.0.0";
        File.WriteAllBytes(shared, SealedFile.Seal(model.Save()));
        File.WriteAllText(Path.Combine(data, "preferences.json"), """{"Volume":{"Music":0.5}}""");
        File.WriteAllText(script, "error \"preferences.json can't be read\"\nwait text \"newer version\"\npause 1\ntap \"Close\"\npause 60\n");
        var before = Look();

        var (code, text) = await Start("--data", data, "--map", script, "--script", script);
        Assert.Equal(0, code);
        Assert.Contains("newer version", text);
        Assert.Equal(before, Look());

        List<string> Look() => [.. Directory.GetFileSystemEntries(data, "*", SearchOption.AllDirectories).Where(path => Path.GetFileName(path) != "log.txt").Order()
            .Select(path => path + (File.Exists(path) ? Convert.ToHexString(File.ReadAllBytes(path)) : ""))];
    }

    [Fact]
    public async Task A_script_that_can_not_be_read_ends_the_game()
    {
        var (code, text) = await Start("--data", Path.Combine(_folder, "data"), "--script", _folder);
        Assert.NotEmpty(text);
        Assert.Equal(1, code);
    }

    [Fact]
    public async Task Help_may_be_asked_for_anywhere() => Assert.Equal((0, ""), await Start("--size", "300x400", "--help"));

    [Theory]
    [InlineData("--data needs a value.", "--data", "")]
    [InlineData("--map needs a value.", "--size", "300x400", "--map")]
    [InlineData("There is no option --speed; --help lists them.", "--speed", "3")]
    [InlineData("--size: '300' is not understood.", "--size", "300")]
    [InlineData("--size: '100000' is not a whole number from 1 to 99999.", "--size", "100000x100000")]
    [InlineData("--after: 'soon' is not a number of seconds below 100000.", "--after", "soon")]
    public void A_mistake_in_the_options_is_told_by_name(string message, params string[] args) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => LaunchOptions.Parse(args)).Message);

    [Fact]
    public void The_address_of_an_invitation_may_stand_anywhere()
    {
        const string Address = "ashmere://guild/invite/1/2";
        foreach (var args in (string[][])[[Address, "--size", "300x400"], ["--size", "300x400", Address]])
            Assert.Equal((Address, (300, 400)), (LaunchOptions.Parse(args).Link, LaunchOptions.Parse(args).Size));
    }

    private static async Task<(int Code, string Errors)> Start(params string[] args)
    {
        var game = Path.Combine(AppContext.BaseDirectory, "Ashmere.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [game, .. args]) { RedirectStandardError = true, RedirectStandardOutput = true })!;
        _ = process.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        var text = await process.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        return (process.ExitCode, text);
    }
}
