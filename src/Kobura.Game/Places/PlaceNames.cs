using System.Numerics;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

/// <summary>Tells the player the name of the place where they are.</summary>
[PartOf(Home.Map)]
public sealed partial class PlaceNames : Component
{
    private const float Reach = 4.6f, Farthest = 7f;

    private const float Wider = 4.6f;

    private const float LookEvery = 0.3f;

    private const float Height = 2.4f;

    private const float Ceiling = 4f;

    private const float Settled = 1f;

    private Place[] _places = [];
    private Place? _now;
    private float _untilLook;

    /// <summary>Turns "Place_OldCherryTree" into "Old cherry tree".</summary>
    public static string Read(string name) =>
        Capitals().Replace(name.Replace("Place_", ""), static m => " " + m.Value.ToLowerInvariant()).Replace('_', ' ');

    protected override void OnStart() => _places = [.. World.All<Place>()];

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || !UIOptions.Exists || Avatar.Own(World)?.Transform.Position is not { } here)
        {
            return;
        }

        _untilLook = LookEvery;
        var place = _places.Where(p => IsAt(p, here)).MinBy(p => Vector3.Distance(p.Transform.Position, here) - (p == _now ? Settled : 0f));
        if (place == _now)
        {
            return;
        }

        _now = place;
        string name = place is null ? "" : Read(place.Object.Name);
        World.Interface.Screen<MapHud>()?.Place = name;
        if (place is not null && SaveGame.Instance.IsDiscovery($"{World.ActiveScene.Name}/{place.Object.Name}"))
        {
            Celebrate(name);
        }
    }

    private bool IsAt(Place place, Vector3 here)
    {
        var away = here - place.Transform.Position;
        float far = MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Z)) - (place.Kind == "GYM" ? Wider : 0f);
        return far < Farthest && away.Y is > -0.5f and < Height && (far < Reach || place == _now || HasRoof(place))
            && Place.AreInOneRoom(World, place.Transform.Position, here);
    }

    private bool HasRoof(Place place) => World.Get<PhysicsWorld>().Raycast(place.Transform.Position + Vector3.UnitY, Vector3.UnitY, Ceiling);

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
            found.Children.Add(new Badge($"{map.PlacesSeen} / {map.Places}") { Margin = new Edges(8f, 0f, 0f, 0f) });
        }

        World.Interface.Notice(found);
        CanvasLoggerManager.Instance.addHistoryItem($"You discovered \"{name}\"");
    }

    [GeneratedRegex("(?<=[a-z])[A-Z]")]
    private static partial Regex Capitals();
}
