using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map in which something is changed with <see cref="EditHandles"/>; the player sees it from all sides.</summary>
public abstract class EditScreen : BuildScreen
{
    private EditHandles _handles = null!;

    protected Editing Editing { get; } = new();

    protected sealed override EditHandles Handles => _handles;

    /// <summary>What the player looks through: the map's camera, unless a screen has an eye of its own.</summary>
    protected virtual Camera? Eye => UIOptions.Instance.mainCamera1;

    /// <summary>The nearest thing that a ray meets and that the player may change.</summary>
    protected abstract IEditable? Pick(Vector3 from, Vector3 way);

    /// <summary>The player has clicked where a ray meets nothing that they may change.</summary>
    protected virtual void Miss(Vector3 from, Vector3 way)
    {
    }

    /// <summary>Makes what stands beside the handles.</summary>
    protected abstract IEnumerable<Widget> Panels();

    /// <summary>Brings the buttons to what is chosen now.</summary>
    protected abstract void ShowChosen();

    /// <summary>The player wants to take away what is chosen.</summary>
    protected virtual void Remove()
    {
    }

    protected sealed override Widget Build()
    {
        _handles = new EditHandles { Editing = Editing, Eye = () => Eye, Pick = Pick, Missed = Miss, TakeAway = Remove, PutDown = OnBack };
        return new Widget { Children = { _handles, Panels() } };
    }

    /// <summary>A gamepad points at nothing in the map, so its focus begins in the panel.</summary>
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
        bool isBack = key is { Key: Key.Z, Shift: false };
        bool isMeant = key.Key is Key.Z or Key.Y;
        if (isMeant)
        {
            Edit(isBack ? Editing.Undo : Editing.Redo);
        }

        return isMeant;
    }

    /// <summary>Does what a button says and gives the keys back to the handles.</summary>
    protected void Edit(Action act)
    {
        act();
        TakeInHand();
    }
}
