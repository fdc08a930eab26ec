using System.Numerics;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Resources.Places;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>Tells the player the name of the place where they are, and plays its music.</summary>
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
                    PlaceMusic.Enter(place.Object.Name);
                    SaveGame.Instance.addNewDiscoveryItem($"{World.ActiveScene.Name}/{place.Object.Name}", "New place found");
                };
                zone.Left = _ =>
                {
                    Hide(name);
                    PlaceMusic.Leave(place.Object.Name);
                };
            });
        }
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
