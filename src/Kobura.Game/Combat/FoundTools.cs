using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

/// <summary>Remembers tools that the player has found. They come along into other maps, except in rooms and tales.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class FoundTools : AvatarPart
{
    // These stay remembered, even if the player lays down another tool of the same kind in this map.
    private CarriedTool[] _leftAtHome = [];

    private static List<string> Names => SaveGame.Instance.newJSON.jsonPossession.foundTools;

    public void Take(SceneObject thing)
    {
        if (Object.Get<ToolBelt>()!.PickUp(thing) && CarriedTool.Of(thing) is { } kind && !Names.Contains(kind.Name))
        {
            Names.Add(kind.Name);
            SaveGame.Instance.autoSaveReturn();
        }
    }

    internal void Forget(CarriedTool kind)
    {
        if (!_leftAtHome.Contains(kind) && Names.Remove(kind.Name))
        {
            SaveGame.Instance.autoSaveReturn();
        }
    }

    protected override void OnStart()
    {
        var found = CarriedTool.All.Where(static k => k.MapTemplate.Length > 0 && Names.Contains(k.Name)).ToArray();
        bool isInTale = Tale.At(World.ActiveScene.Name) is not null;
        if (isInTale || World.Room is not null)
        {
            _leftAtHome = found;
            if (found.Length > 0 && !isInTale)
            {
                World.Interface.Notice("The tools that you found stay at home while you are in a room");
            }

            return;
        }

        foreach (var kind in found)
        {
            Object.Get<ToolBelt>()!.HangOn(World.Spawn(kind.MapTemplate, Transform.Position));
        }
    }
}
