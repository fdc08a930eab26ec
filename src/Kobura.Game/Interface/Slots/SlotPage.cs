using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>
/// Stored things of one kind: a field to store the present one under a name, all that is stored, and what one can do with
/// the chosen one. Where they are kept is up to the derived page.
/// </summary>
public abstract partial class SlotPage : Column
{
    private readonly string _icon;
    private Slot? _chosen;

    /// <summary>Makes the page for a screen. The texts: what a name is asked for with, and what loading is called.</summary>
    protected SlotPage(SideMenu owner, string icon, string hint, string use)
    {
        (Owner, _icon) = (owner, icon);
        (_name.Hint, _use.Text) = (hint, use);
        Build();
        _save.Clicked = TrySave;
        _name.Entered = _ => TrySave();
        _use.Clicked = () => Act(Use);
        _rename.Clicked = () => Owner.Interface.Open<RenameDialog>(d => (d.Old, d.Renamed) = (_chosen!.Name, name => Rename(_chosen, name)));
        _delete.Clicked = () => Owner.Interface.Ask(
            "Delete it?", $"\"{_chosen!.Name}\" can't be brought back.", "Delete", () => Act(Delete), "Keep", destroys: true);
        Choose(null);
    }

    protected SideMenu Owner { get; }

    /// <summary>Lists what is stored anew.</summary>
    public abstract void List();

    /// <summary>Stores the present state under a name that is not empty.</summary>
    protected abstract void Save(string name);

    protected abstract void Use(Slot slot);

    protected abstract void Rename(Slot slot, string name);

    protected abstract void Delete(Slot slot);

    /// <summary>While it is on, nothing can be pressed that would start another request.</summary>
    protected void SetBusy(bool on)
    {
        _save.Enabled = _name.Enabled = _actions.Enabled = !on;
    }

    /// <summary>Shows these, and keeps the chosen one if it is among them.</summary>
    protected void Show(IReadOnlyList<Slot> slots)
    {
        _state.Children.Clear();
        _list.Show(slots, Card);
        Choose(slots.FirstOrDefault(s => s.Id == _chosen?.Id));
    }

    /// <summary>Shows something else in the place of the list.</summary>
    protected void Show(Widget instead)
    {
        Show([]);
        _state.Children.Add(instead);
    }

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

    protected void ClearName() => _name.Text = "";

    private void Choose(Slot? slot)
    {
        _chosen = slot;
        _actions.Visible = slot is not null;
        _list.Refresh();
    }

    private void Act(Action<Slot> action)
    {
        AudioManagerArchive.Instance.playAudioClick();
        action(_chosen!);
    }

    private void TrySave()
    {
        AudioManagerArchive.Instance.playAudioClick();
        string name = _name.Text.Trim();
        if (name.Length == 0)
        {
            Tell(false, "Give it a name first");
            _name.Focus();
        }
        else
        {
            Save(name);
        }
    }
}
