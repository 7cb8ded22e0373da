namespace Korvane.Sdk.Analytics.Client;

using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Korvane.Engine;

/// <summary>
/// The telemetry worker's side: writes events to files, offers finished files for sending and deletes them when they
/// have arrived. What was written survives restarts and offline times. Nothing that goes wrong here ends the worker.
/// </summary>
internal sealed class TelemetryFiles(string rootPath, Action<ClientAnalyticsEvent> recycle)
{
    private const int SplitFileAfterMilliseconds = 10000;
    private const int MaxEventBlockSize = 20480;
    private const int FileFormatVersion = 1;
    private const int MinuteInMilliseconds = 60000;
    private const string WorkerError = "Exception was thrown on the analytics worker thread";

    private readonly string _counterPath = Path.Combine(rootPath, "PrevAnalyticsEventId.txt");
    private readonly string _blackListPath = Path.Combine(rootPath, "BlackList.txt");
    private readonly HashSet<string> _inFlight = [];

    private TelemetryBlockList? _blockList;
    private string _appliedBlackList = "";
    private long _logEntryCap = 10;
    private long _logEntriesThisMinute;
    private long _minuteStart;
    private long _previousPass;
    private long _splitTimer;
    private long _sendTimer;
    private string? _currentFile;
    private int _currentSize;
    private long? _counter;

    public ConcurrentQueue<ClientAnalyticsEvent> EventsToWrite { get; } = [];

    public ConcurrentQueue<SendEventBlock> BlocksToSend { get; } = [];

    /// <summary>Files that the backend has.</summary>
    public ConcurrentQueue<string> SentFiles { get; } = [];

    /// <summary>Files that were offered and must be offered again.</summary>
    public ConcurrentQueue<string> ReturnedFiles { get; } = [];

    public ConcurrentQueue<string> Errors { get; } = [];

    /// <summary>The block list as the game sets it; null until it does.</summary>
    public string? BlackList { get; set; }

    public int MaxBytesToSend { get; set; } = 204800;

    public int SendThresholdMs { get; set; } = 5000;

    public void Start(long nowMs)
    {
        _previousPass = _minuteStart = nowMs;
        Try(() => _appliedBlackList = File.Exists(_blackListPath) ? File.ReadAllText(_blackListPath) : "",
            $" while reading blacklist file {_blackListPath}");
    }

    /// <summary>One round of the worker.</summary>
    public void Pass(long nowMs, bool flush)
    {
        // Somebody may have cleaned the folder meanwhile.
        Try(() => SafeFile.MakeFolder(rootPath), "");
        ApplyBlackList();
        while (SentFiles.TryDequeue(out var sent))
        {
            _inFlight.Remove(sent);
            Try(() => File.Delete(sent), " while removing successfully sent files");
        }

        while (ReturnedFiles.TryDequeue(out var returned))
            _inFlight.Remove(returned);

        var elapsed = nowMs - _previousPass;
        _previousPass = nowMs;
        var counted = _counter;
        while (EventsToWrite.TryDequeue(out var analyticsEvent))
        {
            Try(() => Write(analyticsEvent), ", while processing queued events");
            recycle(analyticsEvent);
        }

        // Once for all of them: the disk takes longer to make a file safe than for everything else here.
        if (_counter != counted)
            Try(() => SafeFile.Write(_counterPath, Encoding.UTF8.GetBytes($"{_counter}")), ", while storing the analytics event counter");

        if (nowMs - _minuteStart > MinuteInMilliseconds)
        {
            _minuteStart = nowMs;
            _logEntriesThisMinute = 0;
        }

        SplitWhenDue(elapsed);
        if (_sendTimer < SendThresholdMs && !flush)
        {
            _sendTimer += elapsed;
            return;
        }

        _sendTimer = 0;
        Try(OfferFiles, "");
    }

    private void ApplyBlackList()
    {
        var text = BlackList;
        if (_blockList != null && (text == null || text == _appliedBlackList))
            return;

        _appliedBlackList = text ?? _appliedBlackList;
        Try(() => SafeFile.Write(_blackListPath, Encoding.UTF8.GetBytes(_appliedBlackList)), $" while storing blacklist file {_blackListPath}");
        _blockList = new TelemetryBlockList(_appliedBlackList);
        _logEntryCap = _blockList.LogEntryCap ?? _logEntryCap;
    }

    private void Write(ClientAnalyticsEvent analyticsEvent)
    {
        if (_blockList!.Blocks(analyticsEvent))
            return;

        if (analyticsEvent.EventType == ClientAnalyticsEventType.LogEntry)
        {
            _logEntriesThisMinute++;
            if (_logEntriesThisMinute > _logEntryCap)
                return;
            if (_logEntriesThisMinute == _logEntryCap)
                analyticsEvent.AddProperty(ClientAnalyticsProperty.FollowingEntriesCapped, "true");
        }

        analyticsEvent.AddProperty(ClientAnalyticsProperty.ClientCounter, NextCounter());
        var package = analyticsEvent.Finish();
        if (!File.Exists(_currentFile) || _currentSize + package.Length >= MaxEventBlockSize)
            StartFile();

        Append(_currentFile!, package.Length, package);
        _currentSize += package.Length;
    }

    /// <summary>Counts all events that this device ever wrote, so that the backend notices missing ones.</summary>
    private long NextCounter()
    {
        if (_counter == null)
        {
            _counter = 0;
            Try(() =>
            {
                if (File.Exists(_counterPath) && long.TryParse(File.ReadAllText(_counterPath), CultureInfo.InvariantCulture, out var previous))
                    _counter = long.Max(0, previous);
            }, ", while determining analytics event counter value");
        }

        _counter++;
        return _counter.Value;
    }

    private void StartFile()
    {
        var number = 0;
        string file;
        do
            file = Path.Combine(
                rootPath, string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd_HH.mm.ss}_{number++}.analytics"));
        while (File.Exists(file));

        // Without its version, which a full disk may refuse, nobody could read the file.
        Append(file, FileFormatVersion, []);
        _currentFile = file;
        _currentSize = 0;
    }

    private static void Append(string file, int number, byte[] bytes)
    {
        using var stream = new FileStream(file, FileMode.Append);
        Span<byte> prefix = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(prefix, number);
        stream.Write(prefix);
        stream.Write(bytes);
    }

    private void SplitWhenDue(long elapsed)
    {
        if (_splitTimer < SplitFileAfterMilliseconds)
        {
            _splitTimer += elapsed;
            return;
        }

        _splitTimer = 0;
        if (_currentSize > 0)
            Try(StartFile, "");
    }

    /// <summary>Hands over the newest closed files up to the byte budget. Older ones are given up.</summary>
    private void OfferFiles()
    {
        var files = Directory.GetFiles(rootPath, "*.analytics").Order(StringComparer.Ordinal).Where(file => file != _currentFile).ToList();
        var oldest = files.Count;
        for (long sum = 0; oldest > 0 && sum <= MaxBytesToSend;)
        {
            var file = files[--oldest];
            Try(() => sum += new FileInfo(file).Length, $", while retrieving file information for file {file}");
        }

        foreach (var file in files.Take(oldest))
        {
            _inFlight.Remove(file);
            Try(() => File.Delete(file), $", while removing analytics file {file}");
        }

        foreach (var file in files.Skip(oldest).Where(file => !_inFlight.Contains(file)))
            Offer(file);
    }

    private void Offer(string file)
    {
        List<byte[]> packages = [];
        Try(() => packages = Read(File.ReadAllBytes(file)), $", while reading analytics file {file}");
        if (packages.Count == 0)
        {
            Try(() => File.Delete(file), $", while deleting empty analytics file {file}");
            return;
        }

        _inFlight.Add(file);
        BlocksToSend.Enqueue(new SendEventBlock(file, packages));
    }

    /// <summary>The file's whole packages. The last one may be cut off where the game ended.</summary>
    private static List<byte[]> Read(ReadOnlySpan<byte> file)
    {
        var packages = new List<byte[]>();
        if (file.Length < sizeof(int) || BinaryPrimitives.ReadInt32LittleEndian(file) != FileFormatVersion)
            return packages;

        file = file[sizeof(int)..];
        while (file.Length >= sizeof(int))
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(file);
            file = file[sizeof(int)..];
            if (length < 0 || length > file.Length)
                break;

            packages.Add(file[..length].ToArray());
            file = file[length..];
        }

        return packages;
    }

    private void Try(Action action, string activity)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Errors.Enqueue($"{WorkerError}{activity}: {error}");
        }
    }
}
