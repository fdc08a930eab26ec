/*
 * Base for screens that edit things with handles beside their own panels. It owns one Editing and
 * shares it with the handles, which call back into the screen to pick, miss, remove and put down.
 * Each frame the handles take the input first, and ShowChosen then shows the result.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

public abstract class EditScreen : BuildScreen
{
    private EditHandles _handles = null!;

    protected Editing Editing { get; } = new();

    protected sealed override EditHandles Handles => _handles;

    protected virtual Camera? Eye => UIOptions.Instance.mainCamera1;

    protected abstract IEditable? Pick(Vector3 from, Vector3 way);

    protected virtual void Miss(Vector3 from, Vector3 way)
    {
    }

    protected abstract IEnumerable<Widget> Panels();

    protected abstract void ShowChosen();

    protected virtual void Remove()
    {
    }

    protected sealed override Widget Build()
    {
        // Eye is wrapped in a lambda so that it is read again at each use and a change of camera
        // is noticed.
        _handles = new EditHandles { Editing = Editing, Eye = () => Eye, Pick = Pick, Missed = Miss, TakeAway = Remove, PutDown = OnBack };
        return new Widget { Children = { _handles, Panels() } };
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (World.Input.UsesGamepad)
        {
            GoToPanel();
        }
    }

    protected override void OnHidden()
    {
        // Choosing null also settles a pending change, so it isn't lost for undo.
        Editing.Choose(null);
        base.OnHidden();
    }

    protected override void OnFrame(float seconds)
    {
        Handles.Follow(World.Input, seconds);
        ShowChosen();
    }

    protected override bool OnCommand(KeyPress key)
    {
        // Z undoes; Y, or Z with Shift, redoes.
        bool isBack = key is { Key: Key.Z, Shift: false };
        bool isMeant = key.Key is Key.Z or Key.Y;
        if (isMeant)
        {
            Edit(isBack ? Editing.Undo : Editing.Redo);
        }

        return isMeant;
    }

    protected void Edit(Action act)
    {
        act();
        TakeInHand();
    }
}
