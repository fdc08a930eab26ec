using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>The chosen thing, the tool that changes it, and the changes to undo. Handles, keys and buttons share it.</summary>
public sealed class Editing
{
    private const float Pause = 0.6f;

    private static readonly EditTools[] InTurn = [EditTools.Move, EditTools.Turn, EditTools.Size];

    private readonly List<(Action Back, Action Again)> _done = [];
    private int _reached;
    private Form? _before;
    private float _quiet;

    public IEditable? Chosen { get; private set; }

    public EditTools Tool { get; private set; } = EditTools.Move;

    public IReadOnlyList<EditStep> Steps
    {
        get;
        set
        {
            field = value;
            Step = value[2];
        }
    } = EditStep.All;

    public EditStep Step { get; set; } = EditStep.All[2];

    /// <summary>Relative to what the thing hangs on.</summary>
    public Form? Taken { get; private set; }

    public bool CanUndo => _reached > 0 || IsChanged;

    public bool CanRedo => _reached < _done.Count && !IsChanged;

    private bool IsChanged => _before is { } before && Chosen is { Exists: true } it && it.Own != before;

    public bool Can(EditTools tool) => tool != EditTools.None && Chosen?.Tools.HasFlag(tool) == true;

    public void Choose(IEditable? it)
    {
        Settle();
        Taken = it is null ? null : it.Equals(Chosen) ? Taken : it.Own;
        Chosen = it;
        Use(Tool);
    }

    public void Use(EditTools tool) => Tool = Chosen is null || Can(tool) ? tool : InTurn.FirstOrDefault(Can);

    /// <summary>All changes until <see cref="Settle"/> are undone in one step.</summary>
    public void Change(Form form)
    {
        if (Chosen is { Exists: true } it)
        {
            _before ??= it.Own;
            it.Form = form;
            _quiet = 0f;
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
            EditTools.Move => form with { Place = form.Place + Vector3.Transform(steps * new Vector3(Step.Metres, Step.Up, Step.Metres), it.Axes) },
            EditTools.Turn => form with { Turn = About(it.Axes, steps, Step.Degrees) * form.Turn },
            EditTools.Size => form with { Size = form.Size + (steps * Step.Part) },
            _ => form,
        });
    }

    public void Paint(Color? color)
    {
        if (Chosen is { Exists: true } it && Can(EditTools.Color))
        {
            Settle();
            Change(it.Form with { Color = color });
            Settle();
        }
    }

    /// <returns>False if nothing is chosen or the thing already has the pattern.</returns>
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

    /// <summary>Completes a change, so that the player can undo it.</summary>
    public void Settle()
    {
        if (IsChanged && Chosen is { } it)
        {
            var (before, after) = (_before!.Value, it.Own);
            _before = null;
            it.Settle();
            Note(() => Put(it, before), () => Put(it, after));
        }

        _before = null;
    }

    /// <summary>Adds an action that is done already, such as placing a thing, to those that the player can undo.</summary>
    public void Note(Action back, Action again)
    {
        _done.RemoveRange(_reached, _done.Count - _reached);
        _done.Add((back, again));
        _reached = _done.Count;
    }

    public void Undo()
    {
        Settle();
        if (_reached > 0)
        {
            _done[--_reached].Back();
        }
    }

    public void Redo()
    {
        Settle();
        if (_reached < _done.Count)
        {
            _done[_reached++].Again();
        }
    }

    /// <summary>Completes a change after a pause. Call this once a frame.</summary>
    public void Follow(float seconds, bool isHeld)
    {
        if (Chosen is { Exists: false })
        {
            _before = null;
            Chosen = null;
        }

        _quiet = isHeld ? 0f : _quiet + seconds;
        if (_before is not null && _quiet > Pause)
        {
            Settle();
        }
    }

    /// <summary>A turn about a direction that is relative to the axes.</summary>
    internal static Quaternion About(Quaternion axes, Vector3 by, float degrees) =>
        by == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Transform(Vector3.Normalize(by), axes), by.Length() * degrees * MathF.PI / 180f);

    private static void Put(IEditable it, Form own)
    {
        if (it.Exists)
        {
            it.Form = it.Seen(own);
            it.Settle();
        }
    }
}
