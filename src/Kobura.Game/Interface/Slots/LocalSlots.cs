/*
 * Keeps slots through SaveSlots and, for kinds that have them, a picture of the avatar under the
 * same name in a folder of its own. SlotPage calls Save, Use, Rename and Delete after a button
 * press; those that change something end by calling List, which reads the names anew. Writing goes
 * through Try, which turns a storage failure into a notice. Slot and picture are separate entries,
 * so each rename or delete has to treat both.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The slots of one kind in the files of this machine.</summary>
public sealed class LocalSlots<T>(SideMenu owner, SaveSlots<T> slots, string icon, string hint, string use) : SlotPage(owner, icon, hint, use)
    where T : class
{
    /// <summary>Gives what is to be stored.</summary>
    public required Func<T> Present { get; init; }

    /// <summary>Takes what was stored in place of the present.</summary>
    public required Action<T> Apply { get; init; }

    /// <summary>What to tell while nothing is stored.</summary>
    public required string Nothing { get; init; }

    /// <summary>The folder for pictures of the avatar beside the slots; empty for a kind without pictures.</summary>
    public string Pictures { get; init; } = "";

    public override void List()
    {
        // The name serves as Id too, since the store finds a slot by it. The picture is read only
        // when its card asks for it, and each call makes new Lazy values, so a picture written
        // since is read afresh.
        var all = slots.Names.Select(n => new Slot(n, n, Pictures.Length > 0 ? new(() => Portrait.Read(GameState.Storage.ReadBytes(Picture(n)))) : null)).ToList();
        Show(all);
        // Comes after Show(all), which has already emptied the place where the blank state goes.
        if (all.Count == 0)
        {
            Show(new BlankState("save", "Nothing kept yet", Nothing));
        }
    }

    protected override void Save(string name)
    {
        // FileName gives null for a name that can't be used; otherwise its result, not the typed
        // text, is what gets stored.
        if (SaveSlots<T>.FileName(name) is not { } file)
        {
            Tell(false, "This can't be a name");
        }
        else if (slots.Find(file) is { } taken)
        {
            // Writes under the name that Find returned, so the existing slot is replaced and keeps
            // its own spelling.
            Owner.Interface.Ask("Replace it?", $"There is already a \"{taken}\".", "Replace", () => Write(taken), "Keep", destroys: true);
        }
        else
        {
            Write(file);
        }
    }

    protected override void Use(Slot slot)
    {
        // A null record is reported as damaged, and the present state stays untouched because
        // Apply is not reached.
        if (slots.Load(slot.Id) is { } record)
        {
            Apply(record);
            Tell(true, "Loaded");
        }
        else
        {
            Tell(false, $"\"{slot.Name}\" is damaged and can't be loaded");
        }
    }

    protected override void Rename(Slot slot, string name)
    {
        string? file = SaveSlots<T>.FileName(name);
        // Unlike Save, a rename never replaces another slot: a name that is taken is refused.
        if (file is null || slots.Find(file) is not null)
        {
            Tell(false, file is null ? "This can't be a name" : $"There is already a \"{slots.Find(file)}\"");
            return;
        }

        Try(() =>
        {
            // The slot goes first: if this throws, the picture still lies under the old name,
            // where the slot is.
            slots.Rename(slot.Id, file);
            if (Pictures.Length > 0 && GameState.Storage.ReadBytes(Picture(slot.Id)) is { } picture)
            {
                // The copy is written before the old picture is deleted, so a failed write does
                // not lose it.
                GameState.Storage.WriteBytes(Picture(file), picture);
                GameState.Storage.Delete(Picture(slot.Id));
            }
        });
        List();
    }

    protected override void Delete(Slot slot)
    {
        Try(() =>
        {
            slots.Delete(slot.Id);
            if (Pictures.Length > 0)
            {
                GameState.Storage.Delete(Picture(slot.Id));
            }
        });
        AudioManagerArchive.Instance.playImpactReputationLost();
        List();
    }

    /// <summary>
    /// With the folder "looks" and the name "Anna" this gives "looks/Anna". Callers check first
    /// that Pictures is not empty.
    /// </summary>
    private string Picture(string name) => $"{Pictures}/{name}";

    private void Write(string file)
    {
        // Present runs inside Try as well. On failure the typed name stays in the field for
        // another attempt.
        if (!Try(() => slots.Save(file, Present())))
        {
            return;
        }

        ClearName();
        Tell(true, "Saved");
        List();
        if (Pictures.Length > 0)
        {
            // The portrait arrives later, so the slot is listed without it first and again once
            // the picture is stored. A missing picture leaves the saved slot as it is.
            Owner.StartRoutine(Portrait.Take(Owner.World, Portrait.Whole, picture =>
            {
                if (picture is not null && Try(() => GameState.Storage.WriteBytes(Picture(file), picture)))
                {
                    List();
                }
            }));
        }
    }

    /// <summary>
    /// Runs the action and tells whether it got through. Only IO and access errors are caught,
    /// logged and shown; any other exception passes on to the caller.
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
            Tell(false, "This machine could not store it");
            return false;
        }
    }
}
