/*
 * Runs a page of entries, while derived classes do the listing and storing. Selection goes through
 * Choose: it keeps the entry, sets the label of the use button, shows or hides the actions and has
 * the cards refreshed. The buttons then hand the chosen entry to Use, Rename or Delete, the last
 * two after a dialog. Saving takes the name from the text field instead and needs no selection.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Stage.Interface;

/// <summary>A page to save, use, rename and delete things of one kind. Derived classes decide where they are stored.</summary>
public abstract partial class SlotPage<T> : Column
    where T : class
{
    protected SlotPage(SideMenu owner, string hint, string use)
    {
        Owner = owner;
        (_name.Hint, _usualUseLabel) = (hint, use);
        Build();
        _save.Clicked = TrySave;
        _name.Entered = _ => TrySave();
        // BeforeUse gets the use as an action, so it can ask the player first and call it later or
        // not at all. It is read at the click, since init properties are set only after this
        // constructor.
        _use.Clicked = () => ForChosen(slot => BeforeUse(slot, () => Use(slot)));

        // The entry is caught at the click, so the new name reaches that one even if the selection
        // changes meanwhile.
        _rename.Clicked = () => ForChosen(slot => Owner.Interface.Open<RenameDialog>(d => (d.OldName, d.Renamed) = (NameOf(slot), name => Rename(slot, name))));
        _delete.Clicked = () => ForChosen(slot => Owner.Interface.Ask(
            "Delete it?", $"\"{NameOf(slot)}\" can't be brought back.", "Delete", () => Delete(slot), "Keep", destroys: true));
    }

    protected SideMenu Owner { get; }

    /// <summary>
    /// If null, the button keeps the usual label from the constructor.
    /// </summary>
    public Func<T, string>? UseLabelOf { get; init; }

    public Func<T, bool> IsWorn { get; init; } = static _ => false;

    /// <summary>Has to call the given action, which uses the entry.</summary>
    public Action<T, Action> BeforeUse { get; init; } = static (_, use) => use();

    protected T? Chosen { get; private set; }

    /// <summary>
    /// Deleting follows the value alone, renaming also needs CanRename.
    /// </summary>
    protected bool CanChange
    {
        set => (_rename.Visible, _delete.Visible) = (value && CanRename, value);
    }

    /// <summary>
    /// Set this before CanChange, which reads it. The setter shows or hides the button directly,
    /// whereas the starting value goes into the field without touching the button.
    /// </summary>
    protected bool CanRename
    {
        get;
        set => _rename.Visible = field = value;
    } = true;

    public abstract void List();

    /// <summary>Pages that hide <see cref="SaveRow"/> don't need it.</summary>
    protected virtual void Save(string name) { }

    protected abstract void Use(T slot);

    /// <summary>Pages without <see cref="CanRename"/> don't need it.</summary>
    protected virtual void Rename(T slot, string name) { }

    protected abstract void Delete(T slot);

    protected abstract string NameOf(T slot);

    protected abstract void RefreshCards();

    protected virtual void Choose(T? slot)
    {
        Chosen = slot;
        _use.Text = slot is not null && UseLabelOf is not null ? UseLabelOf(slot) : _usualUseLabel;
        Actions.Visible = slot is not null;
        RefreshCards();
    }

    protected PictureCard Card(T slot, PictureSource? picture, string icon, string caption = "", bool isWide = false)
    {
        // Compared with Equals, so how T defines equality decides whether an entry that was loaded
        // again stays marked.
        var card = new PictureCard(picture, icon, NameOf(slot), caption, () => Choose(slot), isWide) { Selected = slot.Equals(Chosen) };
        // The title is a name the player gave, so it must not be translated.
        card.Title.Verbatim = true;
        card.IsWorn = IsWorn(slot);
        return card;
    }

    /// <summary>
    /// Choosing the same entry again renews its label, the actions and the cards.
    /// </summary>
    public void Refresh() => Choose(Chosen);

    protected void TellResult(bool isGood, string text)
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

    protected void ProposeName(string name) => _name.SetSilently(name);

    private void ForChosen(Action<T> action)
    {
        // Chosen isn't null here because the buttons that lead here are hidden without a
        // selection.
        action(Chosen!);
    }

    private void TrySave()
    {
        string name = _name.Text.Trim();
        if (name.Length == 0)
        {
            TellResult(false, "Give it a name first");
            _name.Focus();
        }
        else if (SaveRow.IsUsable)
        {
            // The Enter key in the name field comes here too, so the row has to be checked and not
            // just the button.
            Save(name);
        }
    }
}
