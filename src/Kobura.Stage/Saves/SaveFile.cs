using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// A save game document on disk: enciphered, and replaced as a whole. Beside it lies a copy of the last version that was loaded.
/// Writing happens on a worker; of several waiting texts only the newest is written.
/// </summary>
public sealed class SaveFile(PrivateStorage storage, Log log, string name, string key)
{
    internal const string DiskRefusalMessage = "This machine can't store your progress now. What was stored before is safe.";

    private const int MostBytes = 64 * 1024 * 1024;

    private readonly object _lock = new();

    private string? _unwrittenText;
    private bool _isWriting;
    private string? _newMessage;
    private Task _lastWrite = Task.CompletedTask;

    internal static string LastGoodOf(string name) => name + ".last-good";

    private string LastGood => LastGoodOf(name);

    /// <summary>Why the last write failed; null if it succeeded. A failed write leaves the old file as it was.</summary>
    public string? WriteError { get; private set; }

    public string? TakeMessage() => Interlocked.Exchange(ref _newMessage, null);

    public static void WarmUp()
    {
        var example = new JSON();
        PutOneInEachList(example);
        Records.FromJson<JSON>(Records.ToJson(example));
    }

    /// <summary>The document; null if there is none. A damaged file is put aside and the last good copy taken instead.</summary>
    public JSON? Load()
    {
        // The newest text may still be on its way to the disk, or not fit on it.
        Flush();
        if (_unwrittenText is { } newer)
        {
            return Records.FromJson<JSON>(newer);
        }

        if (Read(name, out byte[]? good) is { } document)
        {
            lock (_lock)
            {
                _lastWrite = _lastWrite.ContinueWith(_ => TryWrite(() => Write(LastGood, good!)), TaskScheduler.Default);
            }

            return document;
        }

        if (Read(LastGood, out _) is { } older)
        {
            log.Warn("The save game was damaged; the copy of the last good start is used");
            _newMessage = "Your save game was damaged. You have what you had when you last started.";
            return older;
        }

        return null;
    }

    public void Save(JSON document)
    {
        string text = Records.ToJson(document);
        lock (_lock)
        {
            _unwrittenText = text;
            BeginWriting();
        }
    }

    /// <summary>Waits until the newest text is on the disk. If the disk has refused it, this tries once more.</summary>
    public void Flush()
    {
        for (int i = 0; i < 2; i++)
        {
            Task writing;
            lock (_lock)
            {
                BeginWriting();
                writing = _lastWrite;
            }

            writing.Wait();
        }
    }

    /// <summary>A document from its file form: enciphered or plain. Null if it is neither.</summary>
    public static JSON? Parse(string text, string key)
    {
        try
        {
            return Records.FromJson<JSON>(text.StartsWith("{\"", StringComparison.Ordinal) ? text : Ciphers.DecryptText(text, key));
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>With empty lists, <see cref="WarmUp"/> wouldn't prepare the runtime for their items.</summary>
    private static void PutOneInEachList(object record)
    {
        foreach (var field in record.GetType().GetFields())
        {
            object? value = field.GetValue(record);
            if (value is IList list && field.FieldType.IsGenericType)
            {
                var kind = field.FieldType.GenericTypeArguments[0];
                value = kind == typeof(string) ? "" : Activator.CreateInstance(kind)!;
                list.Add(value);
            }

            if (value?.GetType() is { IsClass: true } type && type.Assembly == typeof(JSON).Assembly)
            {
                PutOneInEachList(value);
            }
        }
    }

    private JSON? Read(string file, [NotNullWhen(true)] out byte[]? bytes)
    {
        bytes = null;
        if (!storage.Exists(file))
        {
            return null;
        }

        if (new FileInfo(storage.FullPath(file)).Length <= MostBytes
            && (bytes = storage.ReadBytes(file)) is not null
            && Parse(Encoding.UTF8.GetString(bytes), key) is { } document)
        {
            return document;
        }

        log.Warn($"The save game {file} can't be read and is kept as {storage.RenameDamaged(file)}");
        _newMessage = "Your save game can't be read. It is kept beside a new one.";
        return null;
    }

    private void BeginWriting()
    {
        if (_unwrittenText is not null && !_isWriting)
        {
            _isWriting = true;
            _lastWrite = _lastWrite.ContinueWith(_ => WriteWaiting(), TaskScheduler.Default);
        }
    }

    private void WriteWaiting()
    {
        for (bool isWritten = true; ;)
        {
            string text;
            lock (_lock)
            {
                if (!isWritten || _unwrittenText is null)
                {
                    _isWriting = false;
                    return;
                }

                text = _unwrittenText;
            }

            isWritten = TryWrite(() => Write(name, Encoding.UTF8.GetBytes(Ciphers.EncryptText(text, key) + "\n")));
            lock (_lock)
            {
                _unwrittenText = isWritten && ReferenceEquals(_unwrittenText, text) ? null : _unwrittenText;
            }
        }
    }

    private void Write(string file, byte[] bytes) => storage.Write(file, bytes, static (to, all) => to.Write(all));

    private bool TryWrite(Action write)
    {
        try
        {
            write();
            WriteError = null;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _newMessage = WriteError is null ? DiskRefusalMessage : _newMessage;
            WriteError = e.Message;
            log.Error("The save game could not be written; the old one stays", e);
            return false;
        }
    }
}
