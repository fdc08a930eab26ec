/*
 * Holds the widgets of a slot page and stacks them: saving, tools, entries, actions. Derived pages
 * reach the four areas, while the name field and the buttons stay private and get their actions in
 * the constructor.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public abstract partial class SlotPage<T>
{
    private readonly TextField _name = new() { Name = "slot-name", Grow = 1f, MostLetters = 60 };
    private readonly Button _save = new("Save", null, Roles.Primary, "save") { Name = "save" };
    private readonly string _usualUseLabel;
    /// <summary>
    /// Has no text yet because Choose sets it for each selection.
    /// </summary>
    private readonly Button _use = new("", null, Roles.Primary) { Name = "use", Grow = 1f };
    private readonly Button _rename = new("", null, Roles.Button, "pencil") { Name = "rename", Tip = "Rename" };
    private readonly Button _delete = new("", null, Roles.Button, "trash") { Name = "delete", Tip = "Delete" };

    protected Row SaveRow { get; } = new() { Gap = 10f };

    /// <summary>
    /// Stays hidden unless a derived page shows it.
    /// </summary>
    protected Column Tools { get; } = new() { Gap = 10f, Visible = false };

    protected Widget EntryArea { get; } = new() { Grow = 1f };

    /// <summary>
    /// Visible only while an entry is chosen, which the buttons in it rely on.
    /// </summary>
    protected Row Actions { get; } = new() { Gap = 10f, Visible = false };

    /// <summary>
    /// Meant to run once, from the constructor, as a second run would add everything again.
    /// </summary>
    private void Build()
    {
        Gap = 14f;
        SaveRow.Children.Add(_name);
        SaveRow.Children.Add(_save);
        Actions.Children.Add(_use);
        Actions.Children.Add(_rename);
        Actions.Children.Add(_delete);
        Children.Add(SaveRow);
        Children.Add(Tools);
        Children.Add(EntryArea);
        Children.Add(Actions);
    }
}
