using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Stage.Interface;

/// <summary>
/// Stored things of one kind: a field to store the present one under a name, all that is stored, and what one can do with
/// the chosen one. Where they are kept is up to the derived page.
/// </summary>
public abstract partial class SlotPage<T> : Column
    where T : class
{
    /// <summary>Makes the page for a screen. The texts: what a name is asked for with, and what loading is called.</summary>
    protected SlotPage(SideMenu owner, string hint, string use)
    {
        Owner = owner;
        (_name.Hint, _usual) = (hint, use);
        Build();
        _save.Clicked = TrySave;
        _name.Entered = _ => TrySave();
        _use.Clicked = () => Act(slot => Before(slot, () => Use(slot)));

        // Another one can be chosen by the time of the answer.
        _rename.Clicked = () => Act(slot => Owner.Interface.Open<RenameDialog>(d => (d.Old, d.Renamed) = (NameOf(slot), name => Rename(slot, name))));
        _delete.Clicked = () => Act(slot => Owner.Interface.Ask(
            "Delete it?", $"\"{NameOf(slot)}\" can't be brought back.", "Delete", () => Delete(slot), "Keep", destroys: true));
    }

    protected SideMenu Owner { get; }

    /// <summary>What using one is called, where that isn't always the same.</summary>
    public Func<T, string>? UseOf { get; init; }

    /// <summary>Whether the avatar has it on; the cards of such show it.</summary>
    public Func<T, bool> IsWorn { get; init; } = static _ => false;

    /// <summary>Asks the player what must be asked before one is used; then calls the given action.</summary>
    public Action<T, Action> Before { get; init; } = static (_, use) => use();

    /// <summary>What the buttons below the list are for.</summary>
    protected T? Chosen { get; private set; }

    /// <summary>Whether the chosen one can get another name or be deleted.</summary>
    protected bool CanChange
    {
        set => (_rename.Visible, _delete.Visible) = (value && CanRename, value);
    }

    /// <summary>False for things whose names players don't choose.</summary>
    protected bool CanRename
    {
        get;
        set => _rename.Visible = field = value;
    } = true;

    /// <summary>Lists what is stored anew.</summary>
    public abstract void List();

    /// <summary>Stores the present state under a name that is not empty. Pages without <see cref="Naming"/> have no use for it.</summary>
    protected virtual void Save(string name) { }

    protected abstract void Use(T slot);

    /// <summary>Only called if it <see cref="CanRename"/>.</summary>
    protected virtual void Rename(T slot, string name) { }

    protected abstract void Delete(T slot);

    /// <summary>What the player called it.</summary>
    protected abstract string NameOf(T slot);

    /// <summary>Shows the cards anew.</summary>
    protected abstract void RefreshCards();

    protected virtual void Choose(T? slot)
    {
        Chosen = slot;
        _use.Text = slot is not null && UseOf is not null ? UseOf(slot) : _usual;
        Actions.Visible = slot is not null;
        RefreshCards();
    }

    protected PictureCard Card(T slot, PictureSource? picture, string icon, string caption = "", bool isWide = false)
    {
        var card = new PictureCard(picture, icon, NameOf(slot), caption, () => Choose(slot), isWide) { Selected = slot.Equals(Chosen) };
        card.Title.Verbatim = true;
        card.IsWorn = IsWorn(slot);
        return card;
    }

    /// <summary>Tells how the chosen one is now.</summary>
    public void Refresh() => Choose(Chosen);

    /// <summary>Tells how it ended, by sound too.</summary>
    protected void Tell(bool isGood, string text)
    {
        if (isGood)
        {
            AudioManagerArchive.Instance.playAudioSucess();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
        }

        Owner.Interface.Notice(text, isGood ? Roles.Success : Roles.Failure);
    }

    /// <summary>Proposes a name for the next time something is stored; empty for none.</summary>
    protected void Propose(string name) => _name.SetSilently(name);

    private void Act(Action<T> action)
    {
        action(Chosen!);
    }

    private void TrySave()
    {
        string name = _name.Text.Trim();
        if (name.Length == 0)
        {
            Tell(false, "Give it a name first");
            _name.Focus();
        }
        else if (Naming.IsUsable)
        {
            Save(name);
        }
    }
}
