using System.Numerics;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Places;

/// <summary>Tells the player the name of the place where they are.</summary>
[PartOf(Home.Map)]
public sealed partial class PlaceNames : Component
{
    private const float Reach = 3.8f;

    // Rooms lie above each other.
    private const float Height = 2.4f;

    /// <summary>What players read for an object name such as "Place_OldCherryTree".</summary>
    public static string Read(string name) =>
        Capitals().Replace(name.Replace("Place_", ""), static m => " " + m.Value.ToLowerInvariant()).Replace('_', ' ');

    protected override void OnStart()
    {
        foreach (var place in World.All<Place>())
        {
            string name = Read(place.Object.Name);
            place.Object.Add<BoxCollider>(static c => (c.Center, c.Size, c.IsTrigger) = (new Vector3(0f, Height / 2f, 0f), new Vector3(2f * Reach, Height, 2f * Reach), true));
            place.Object.Add<TriggerZone>(zone =>
            {
                zone.Entered = _ =>
                {
                    Show(name);
                    if (SaveGame.Instance.IsDiscovery($"{World.ActiveScene.Name}/{place.Object.Name}"))
                    {
                        Celebrate(name);
                    }
                };
                zone.Left = _ => Hide(name);
            });
        }
    }

    /// <summary>Shows the name of a place that the player has never been to, and how many of the map's they know by now.</summary>
    private void Celebrate(string name)
    {
        const string Message = "New place found";
        var found = new Row { Gap = 14f, Children = { new Icon("place", 32f), new Column { Gap = 0f, Children = { new Label(Message, Roles.Caption), new Label(name, Roles.Heading) } } } };
        if (Journey.All.FirstOrDefault(j => j.Scene == World.ActiveScene.Name) is { } map)
        {
            found.Children.Add(new Badge($"{map.PlacesSeen} / {map.Places}") { Margin = new Edges(8f, 0f, 0f, 0f) });
        }

        World.Interface.Notice(found);
        CanvasLoggerManager.Instance.addHistoryItem($"{Message}: {name}");
    }

    private void Show(string name)
    {
        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            hud.Place = name;
        }
    }

    /// <summary>Places may overlap: the one entered last stays.</summary>
    private void Hide(string name)
    {
        if (World.Interface.Screen<MapHud>() is { } hud && hud.Place == name)
        {
            hud.Place = "";
        }
    }

    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Capitals();
}
