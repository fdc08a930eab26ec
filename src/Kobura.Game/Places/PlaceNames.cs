/*
 * Shows the name of the place where the player's own avatar stands, and celebrates a place when
 * the save game records it as new. OnStart collects the world's places once, so the list does not
 * follow places added later. OnFrame tests them with IsAt, takes the best match and acts only if
 * it differs from _current. _current also feeds back into that choice, because the place the
 * player is already in gets wider limits.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

[PartOf(Home.Map)]
public sealed partial class PlaceNames : Component
{
    private const float ArrivalMetres = 4.6f, DepartureMetres = 7f;

    private const float GymExtraMetres = 4.6f;

    private const float CheckSeconds = 0.3f;

    private const float MostMetresAbovePlace = 2.4f;

    private const float MostRoofHeightMetres = 4f;

    /// <summary>
    /// Keeps the name from flickering between two places: at 3 m from the current place, another
    /// one must be nearer than 2 m to win.
    /// </summary>
    private const float SwitchMarginMetres = 1f;

    private Place[] _places = [];
    private Place? _current;
    private float _secondsUntilCheck;

    /// <summary>Turns "Place_OldCherryTree" into "Old cherry tree".</summary>
    public static string ReadableName(string name) =>
        Capitals().Replace(name.Replace("Place_", ""), static m => " " + m.Value.ToLowerInvariant()).Replace('_', ' ');

    protected override void OnStart() => _places = [.. World.All<Place>()];

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        // Without an avatar the timer stays at or below zero, so the check is tried again on the
        // next frame instead of after the full wait.
        if (_secondsUntilCheck > 0f || !UIOptions.Exists || Avatar.Own(World)?.Transform.Position is not { } here)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        var place = _places.Where(p => IsAt(p, here)).MinBy(p => Vector3.Distance(p.Transform.Position, here) - (p == _current ? SwitchMarginMetres : 0f));
        if (place == _current)
        {
            return;
        }

        _current = place;
        string name = place is null ? "" : ReadableName(place.Object.Name);
        World.Interface.Screen<MapHud>()?.PlaceName = name;
        if (place is not null && SaveGame.Instance.TryAddDiscovery($"{World.ActiveScene.Name}/{place.Object.Name}"))
        {
            Celebrate(name);
        }
    }

    private bool IsAt(Place place, Vector3 here)
    {
        var away = here - place.Transform.Position;
        // Measures a square around the place, not a circle: 3 m east and 4 m north gives 4, not 5.
        // The gym's extra metres are subtracted, so its limits grow to 9.2 and 11.6 m.
        float far = MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Z)) - (place.Kind == "GYM" ? GymExtraMetres : 0f);
        return far < DepartureMetres && away.Y is > -0.5f and < MostMetresAbovePlace && (far < ArrivalMetres || place == _current || HasRoof(place))
            && Place.AreInOneRoom(World, place.Transform.Position, here);
    }

    /// <summary>
    /// The ray starts 1 m above the place and goes straight up. A place with a roof uses the wider
    /// departure limit for arrivals too.
    /// </summary>
    private bool HasRoof(Place place) => World.Get<PhysicsWorld>().Raycast(place.Transform.Position + Vector3.UnitY, Vector3.UnitY, MostRoofHeightMetres);

    private void Celebrate(string name)
    {
        var found = new Row
        {
            Gap = 14f,
            Children =
            {
                new Icon("place", 32f),
                new Column { Gap = 0f, Children = { new Label("New place found", Roles.Caption), new Label(name, Roles.Heading) } },
            },
        };
        if (Journey.All.FirstOrDefault(j => j.Scene == World.ActiveScene.Name) is { } map)
        {
            found.Children.Add(new Badge($"{map.SeenPlaceCount} / {map.TotalPlaceCount}") { Margin = new Edges(8f, 0f, 0f, 0f) });
        }

        World.Interface.Notice(found);
        CanvasLoggerManager.Instance.addHistoryItem($"You discovered \"{name}\"");
    }

    /// <summary>
    /// Matches a capital only after a small letter, so the first word keeps its own.
    /// </summary>
    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Capitals();
}
