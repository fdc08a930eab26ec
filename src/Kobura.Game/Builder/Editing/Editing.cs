/*
 * Holds the chosen thing and turns edits of it into steps to undo. Change applies a form at once
 * and remembers the form before the first edit; Settle compares that with the present one and
 * notes a single step. Settling happens after a short pause, at the end of a drag, and before
 * another choice, undo or redo. Noted steps lie in one list, with _undoCount as the border between
 * those to undo and those to redo.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>The chosen thing, the tool that changes it, and the changes to undo. Handles, keys and buttons share it.</summary>
public sealed class Editing
{
    private const float SettleSeconds = 0.6f;

    private static readonly EditTools[] ToolOrder = [EditTools.Move, EditTools.Turn, EditTools.Size];

    private readonly List<(Action Back, Action Again)> _done = [];
    private int _undoCount;
    /// <summary>
    /// The thing's Own form before the pending change; null when no change is pending.
    /// </summary>
    private Form? _formBefore;
    private float _quietSeconds;

    public IEditable? Chosen { get; private set; }

    public EditTools Tool { get; private set; } = EditTools.Move;

    public IReadOnlyList<EditStep> Steps
    {
        get;
        set
        {
            field = value;
            // A list of steps must have at least three entries, as the third is the one
            // preselected.
            Step = value[2];
        }
    } = EditStep.MapSteps;

    public EditStep Step { get; set; } = EditStep.MapSteps[2];

    /// <summary>Relative to what the thing hangs on.</summary>
    public Form? FormWhenChosen { get; private set; }

    public bool CanUndo => _undoCount > 0 || IsChanged;

    /// <summary>
    /// Settling a pending change drops the steps to redo, so none are offered while there is one.
    /// </summary>
    public bool CanRedo => _undoCount < _done.Count && !IsChanged;

    /// <summary>
    /// Comparing Own ignores movement of what the thing hangs on. A change that was taken back by
    /// hand counts as none.
    /// </summary>
    private bool IsChanged => _formBefore is { } before && Chosen is { Exists: true } it && it.Own != before;

    public bool Can(EditTools tool) => tool != EditTools.None && Chosen?.Tools.HasFlag(tool) == true;

    public void Choose(IEditable? it)
    {
        // Settle works on Chosen, so it must run before Chosen is replaced.
        Settle();
        // Choosing the same thing again keeps the form from the first time.
        FormWhenChosen = it is null ? null : it.Equals(Chosen) ? FormWhenChosen : it.Own;
        Chosen = it;
        Use(Tool);
    }

    /// <summary>
    /// Falls back to the first of Move, Turn and Size that the thing allows, or to None if it
    /// allows none of them.
    /// </summary>
    public void Use(EditTools tool) => Tool = Chosen is null || Can(tool) ? tool : ToolOrder.FirstOrDefault(Can);

    /// <summary>All changes until <see cref="Settle"/> are undone in one step.</summary>
    public void Change(Form form)
    {
        if (Chosen is { Exists: true } it)
        {
            _formBefore ??= it.Own;
            it.Form = form;
            _quietSeconds = 0f;
        }
    }

    public void Nudge(Vector3 steps)
    {
        if (Chosen is not { Exists: true } it)
        {
            return;
        }

        var form = it.Form;
        Change(Tool switch
        {
            EditTools.Move => form with { Place = form.Place + Vector3.Transform(steps * new Vector3(Step.Metres, Step.VerticalMetres, Step.Metres), it.Axes) },
            EditTools.Turn => form with { Turn = About(it.Axes, steps, Step.Degrees) * form.Turn },
            // Mirrored things have negative sizes and stay mirrored.
            EditTools.Size => form with { Size = Vector3.CopySign(Vector3.Max(Vector3.Abs(form.Size) + (steps * Step.Part), Vector3.Zero), form.Size) },
            _ => form,
        });
    }

    public void Paint(Color? color)
    {
        if (Chosen is { Exists: true } it && Can(EditTools.Color))
        {
            // Settling before and after makes the colour a step of its own, apart from a move
            // still pending.
            Settle();
            Change(it.Form with { Color = color });
            Settle();
        }
    }

    public bool Lay(Pattern? pattern)
    {
        if (Chosen is not { Exists: true, Form: var form } || form.Pattern == pattern)
        {
            return false;
        }

        Settle();
        Change(form with { Pattern = pattern });
        Settle();
        return true;
    }

    public void Settle()
    {
        if (IsChanged && Chosen is { } it)
        {
            var (before, after) = (_formBefore!.Value, it.Own);
            // Cleared before the thing's Settle runs, so that a call from there back into this
            // method finds nothing pending.
            _formBefore = null;
            it.Settle();
            // The actions keep the thing itself, so they still work when another one is chosen.
            Note(() => Put(it, before), () => Put(it, after));
        }

        _formBefore = null;
    }

    /// <summary>Adds an action that is done already, such as placing a thing, to those that the player can undo.</summary>
    public void Note(Action back, Action again)
    {
        // A new action discards those undone before. With three noted and two undone, entries 1
        // and 2 go and the new one becomes entry 1.
        _done.RemoveRange(_undoCount, _done.Count - _undoCount);
        _done.Add((back, again));
        _undoCount = _done.Count;
    }

    public void Undo()
    {
        // A pending change becomes the newest step here, and so is the one undone.
        Settle();
        if (_undoCount > 0)
        {
            _done[--_undoCount].Back();
        }
    }

    public void Redo()
    {
        Settle();
        if (_undoCount < _done.Count)
        {
            _done[_undoCount++].Again();
        }
    }

    public void ForgetChanges()
    {
        _done.Clear();
        _undoCount = 0;
    }

    /// <summary>Completes a change after a pause. Call this once a frame.</summary>
    public void Follow(float seconds, bool isHeld)
    {
        if (Chosen is { Exists: false })
        {
            // The pending change goes with the thing, as there is nothing left to compare or
            // restore.
            _formBefore = null;
            Chosen = null;
        }

        // Holding a handle still restarts the pause, so a long drag stays one step.
        _quietSeconds = isHeld ? 0f : _quietSeconds + seconds;
        if (_formBefore is not null && _quietSeconds > SettleSeconds)
        {
            Settle();
        }
    }

    /// <summary>A turn about a direction relative to the axes. The direction's length multiplies the degrees.</summary>
    internal static Quaternion About(Quaternion axes, Vector3 by, float degrees) =>
        by == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Transform(Vector3.Normalize(by), axes), by.Length() * degrees * MathF.PI / 180f);

    private static void Put(IEditable it, Form own)
    {
        if (it.Exists)
        {
            // Own is stored relative to what the thing hangs on, so it is converted with that
            // object's present place. Setting Form directly, without Change, keeps undo from
            // noting a new step.
            it.Form = it.Seen(own);
            it.Settle();
        }
    }
}
