/*
 * Shows saved records as cards and lets the player save, load, rename and delete them, with a
 * picture file beside each record if a folder is given. The base page calls the overrides with a
 * typed name or a chosen slot; these check it, ask where something would be lost, and then change
 * the files through Try, which reports disk errors. After a change, List reads the names again and
 * rebuilds the cards. What a record is, and how it is applied, comes from the caller through the
 * properties.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>Lists the player's saved records of one kind, which are files on this machine.</summary>
public sealed class LocalSlots<T> : SlotPage<string>
    where T : class
{
    private readonly ScrollList _list = new() { Name = "slots" };
    private readonly SaveSlots<T> _slots;
    private readonly string _icon;
    /// <summary>
    /// Captions need the whole record loaded, so they are kept by name until the next List.
    /// </summary>
    private readonly Dictionary<string, string> _captions = [];

    public LocalSlots(SideMenu owner, SaveSlots<T> slots, string icon, string hint, string use)
        : base(owner, hint, use)
    {
        (_slots, _icon) = (slots, icon);
        // Hidden until Present is set, which happens after the constructor has run.
        SaveRow.Visible = false;
    }

    /// <summary>Gives the record to store, or null if there is none.</summary>
    public Func<T?>? Present
    {
        get;
        init
        {
            field = value;
            SaveRow.Visible = value is not null;
        }
    }

    public required Action<T> Apply { get; init; }

    /// <summary>Null if the record can be used now.</summary>
    public Func<T, string?> RefusalReason { get; init; } = static _ => null;

    public (string Question, string Text)? ReplaceWarning { get; init; }

    /// <summary>Called with the name of a record that was stored, or loaded to work on.</summary>
    public Action<string>? Named { get; init; }

    /// <summary>Whether the player continues to work on a loaded record and stores it under its old name.</summary>
    public Func<bool> GoesOn { get; init; } = static () => false;

    public string Proposed { init => ProposeName(value); }

    public bool RefusesUnsafeNames { get; init; }

    public Func<T, bool> IsWhole { get; init; } = static _ => true;

    public Func<T, string>? Caption { get; init; }

    public required string EmptyText { get; init; }

    /// <summary>Empty for slots without pictures.</summary>
    public string PictureFolder { get; init; } = "";

    /// <summary>Null for pictures of the avatar. Other pictures are wide.</summary>
    public Func<Action<byte[]?>, IEnumerable<Wait>>? TakePicture { get; init; }

    /// <summary>
    /// Pictures from the caller are wide; without TakePicture they are portraits of the avatar.
    /// </summary>
    private bool IsWide => TakePicture is not null;

    private string NoName => RefusesUnsafeNames ? "This can't be a name: signs such as / and # are taken" : "This can't be a name";

    public override void List()
    {
        var all = _slots.Names;
        EntryArea.Children.Clear();
        EntryArea.Children.Add(all.Count == 0 ? new BlankState("save", "Nothing kept yet", EmptyText) : _list);
        // Must come before the list is shown, or a replaced record would keep its old caption.
        _captions.Clear();
        PictureCard.SetCellSize(_list, hasCaptions: Caption is not null, IsWide);
        _list.Show(all, name => Card(name, PictureOf(name), _icon, CaptionOf(name), IsWide));
        // Keeps the chosen slot if it still exists, and otherwise chooses none.
        Choose(all.FirstOrDefault(n => n == Chosen));
    }

    protected override void Save(string name)
    {
        // Present can't be null here as long as saving is only reached through the row that it
        // makes visible.
        if (Present!() is not { } present)
        {
            TellResult(false, "There is nothing to keep yet");
        }
        else if (FileOf(name) is not { } file)
        {
            TellResult(false, NoName);
        }
        else if (_slots.Find(file) is { } taken)
        {
            // Writes under the name that was found, not the typed one, so the existing record is
            // replaced and no second one appears beside it.
            Owner.Interface.Ask("Replace it?", $"There is already a \"{taken}\".", "Replace", () => Write(taken, present), "Keep", destroys: true);
        }
        else
        {
            Write(file, present);
        }
    }

    protected override void Use(string slot)
    {
        // A record that can't be read and one that fails IsWhole are refused alike, before
        // anything of the player's is touched.
        if (_slots.Load(slot) is not { } record || !IsWhole(record))
        {
            TellResult(false, $"\"{slot}\" is damaged and can't be loaded");
            return;
        }

        if (RefusalReason(record) is { } fault)
        {
            TellResult(false, fault);
            return;
        }

        // Asks only if a warning was given and the present record exists but isn't saved under any
        // name. A null warning doesn't match the pattern.
        if (ReplaceWarning is var (question, text) && Present?.Invoke() is { } present && !IsKept(present))
        {
            Owner.Interface.Ask(question, text, "Load it", Load, "Not yet", destroys: true);
        }
        else
        {
            Load();
        }

        void Load()
        {
            // The record is applied first, so GoesOn answers for the state after loading.
            Apply(record);
            ProposeName(GoesOn() ? slot : "");
            if (GoesOn())
            {
                Named?.Invoke(slot);
            }

            TellResult(true, "Loaded");
        }
    }

    protected override void Rename(string slot, string name)
    {
        string? file = FileOf(name);
        // A match with the slot itself is no clash, so a record can be renamed to a name that only
        // finds itself.
        if (file is null || (_slots.Find(file) is { } taken && taken != slot))
        {
            TellResult(false, file is null ? NoName : $"There is already a \"{_slots.Find(file)}\"");
            return;
        }

        Try(() =>
        {
            // The record goes first: if that fails, Try ends the action and the picture stays with
            // the old name.
            _slots.Rename(slot, file);
            if (PictureFolder.Length > 0 && GameState.Storage.ReadBytes(Picture(slot)) is { } picture)
            {
                // On some disks both names are one file if only their capitals differ.
                GameState.Storage.Delete(Picture(slot));
                GameState.Storage.WriteBytes(Picture(file), picture);
            }
        });
        List();
    }

    protected override void Delete(string slot)
    {
        Try(() =>
        {
            _slots.Delete(slot);
            if (PictureFolder.Length > 0)
            {
                GameState.Storage.Delete(Picture(slot));
            }
        });
        AudioManagerArchive.Instance.playImpactReputationLost();
        List();
    }

    protected override string NameOf(string slot) => slot;

    protected override void RefreshCards() => _list.Refresh();

    /// <summary>
    /// Compares contents as JSON, so it doesn't matter under which name the record is kept. It
    /// loads the records one by one until one matches, which takes longer the more there are.
    /// </summary>
    private bool IsKept(T present)
    {
        string now = Records.ToJson(present);
        return _slots.Names.Any(name => _slots.Load(name) is { } kept && Records.ToJson(kept) == now);
    }

    private string? FileOf(string name) => RefusesUnsafeNames && !SaveSlots<T>.IsName(name) ? null : SaveSlots<T>.FileName(name);

    private string Picture(string name) => $"{PictureFolder}/{name}";

    /// <summary>
    /// The time of the last write is part of the picture's key, so a new picture under an old name
    /// isn't mistaken for the earlier one. For a missing file .NET gives a fixed early date and
    /// throws nothing.
    /// </summary>
    private PictureSource? PictureOf(string name)
    {
        if (PictureFolder.Length == 0)
        {
            return null;
        }

        string path = Picture(name);
        long taken = File.GetLastWriteTimeUtc(GameState.Storage.FullPath(path)).Ticks;
        return new PictureSource($"{path}-{taken:x}", () => Task.Run(() => GameState.Storage.ReadBytes(path))) { IsLocal = true };
    }

    /// <summary>
    /// A damaged record gets an empty caption, which is kept as well, so it isn't loaded again for
    /// each card.
    /// </summary>
    private string CaptionOf(string name) =>
        Caption is null ? "" : _captions.TryGetValue(name, out string? told) ? told : _captions[name] = _slots.Load(name) is { } record && IsWhole(record) ? Caption(record) : "";

    /// <summary>
    /// The record is stored and listed before its picture is taken, because the picture arrives
    /// later through a callback. If none comes or it can't be written, the record stays without it;
    /// otherwise List runs again to show it.
    /// </summary>
    private void Write(string file, T present)
    {
        if (!Try(() => _slots.Save(file, present)))
        {
            return;
        }

        Named?.Invoke(file);
        ProposeName(GoesOn() ? file : "");
        TellResult(true, "Saved");
        List();
        if (PictureFolder.Length > 0)
        {
            Owner.StartRoutine((TakePicture ?? (done => Portrait.Take(Owner.World, Portrait.Whole, done)))(picture =>
            {
                if (picture is not null && Try(() => GameState.Storage.WriteBytes(Picture(file), picture)))
                {
                    List();
                }
            }));
        }
    }

    /// <summary>
    /// Returns false after telling the player about a disk or access error. Other exceptions pass
    /// through, since they don't come from the disk.
    /// </summary>
    private bool Try(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Owner.World.Log.Error("A slot could not be written", e);
            TellResult(false, "This machine could not store it");
            return false;
        }
    }
}
