using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Protocol.Building;
using Kobura.Stage;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>The sky and the weather that players have chosen for a map. In a room all players see the master's choice.</summary>
[PartOf(Home.Map)]
public sealed class WorldLook : Component
{
    /// <summary>Has values such as "4 #FFE6F4"; missing for the usual sky.</summary>
    private const string SkyProperty = "world sky";

    private const float CheckSeconds = 0.5f;

    private static readonly Color Plain = Color.White;

    private Task<Picture>? _painting;
    private (WeatherKind Kind, bool Changes)? _formerWeather;
    private (bool, bool?) _rights;
    private float _secondsSinceCheck;

    // A player who has just entered, and is the master already, mustn't reset the room's sky.
    private bool _knowsRoomSky;

    /// <summary>Number of the sky in <see cref="WorldSky.All"/>.</summary>
    public int Sky { get; private set; }

    public Color Tint { get; private set; } = Plain;

    /// <summary>Number of the online world that was loaded here last; 0 for none.</summary>
    public long Number { get; internal set; }

    /// <summary>The name under which the player has loaded or saved the present world; empty for none.</summary>
    public string Name
    {
        get;
        internal set
        {
            field = value;
            World.Interface.Screen<BuilderScreen>()?.Renew();
        }
    } = "";

    /// <summary>Seconds of real time at which a world was last loaded or added here; null for never.</summary>
    public double? WorldLoadedAt { get; internal set; }

    private RoomsClient? Client => World.Room;

    private string SkyText => Sky == 0 && Tint == Plain ? "" : $"{Sky} {Tint.ToHex()}";

    public bool MayChange => Client is not { IsMaster: false };

    public void Show(int sky, Color tint)
    {
        if ((Sky, Tint) != (sky, tint))
        {
            (Sky, Tint) = (sky, tint);
            _painting = SkyText.Length == 0 ? null : Task.Run(() => WorldSky.All[sky].Draw(tint));
            if (_painting is null)
            {
                World.Get<Atmosphere>().SkyBox = null;
            }
        }
    }

    /// <summary>Remembers the present weather, to restore it after this map.</summary>
    public void NoteWeather() => _formerWeather ??= (Weather.Instance.Kind, Weather.Instance.IsAutomatic);

    public void Show(WorldRecord world)
    {
        Show(world.SKYBOX, world.SKYBOX_RGB_USED ? Color.FromParts(world.SKYBOX_R, world.SKYBOX_G, world.SKYBOX_B) : Plain);
        ShowWeather(world.EFFECT);
        ShowNight(world.NIGHT);
    }

    public void ShowWeather(int effect)
    {
        NoteWeather();
        Weather.Instance.IsAutomatic = false;
        Weather.Instance.Set(effect switch { 1 => WeatherKind.Rain, 2 => WeatherKind.HeavyRain, _ => WeatherKind.Clear });
    }

    public static void ShowNight(bool isNight)
    {
        if (SchoolClock.Instance.IsNight != isNight)
        {
            SchoolClock.Instance.Set(isNight ? SchoolClock.Night : SchoolClock.Morning + 2f);
        }
    }

    internal void Describe(WorldRecord world)
    {
        (world.SKYBOX, world.NIGHT, world.SKYBOX_RGB_USED) = (Sky, SchoolClock.Instance.IsNight, Tint != Plain);
        (world.SKYBOX_R, world.SKYBOX_G, world.SKYBOX_B) = (Tint.R / 255f, Tint.G / 255f, Tint.B / 255f);
        world.EFFECT = Weather.Instance.Kind switch { WeatherKind.Rain => 1, WeatherKind.HeavyRain => 2, _ => 0 };
    }

    protected override void OnFrame(float seconds)
    {
        if (_painting is { IsCompletedSuccessfully: true, Result: var picture })
        {
            World.Get<Atmosphere>().SkyBox = new Texture(picture, "world sky");
            _painting = null;
        }

        var rights = (MayChange, World.First<BuildingGround>()?.MayLoad);
        if (_rights != rights)
        {
            _rights = rights;
            if (World.Interface.Screen<BuilderScreen>() is { } builder && builder.Root.Find<WorldPage>() is not null)
            {
                builder.Renew();
            }
        }

        _secondsSinceCheck += seconds;
        if (_secondsSinceCheck >= CheckSeconds && Client is { Room: { } room, State: ConnectionState.Connected } client)
        {
            _secondsSinceCheck = 0f;
            bool leads = client.IsMaster && (_knowsRoomSky || client.HasOpenedRoom);
            _knowsRoomSky = true;
            string told = room.Properties.GetValueOrDefault(SkyProperty) as string ?? "";
            if (told == SkyText)
            {
                return;
            }

            if (leads)
            {
                client.ChangeRoom(new Dictionary<string, object?> { [SkyProperty] = SkyText.Length > 0 ? SkyText : null });
            }
            else
            {
                Follow(told);
            }
        }
    }

    protected override void OnDestroy()
    {
        World.Get<Atmosphere>().SkyBox = null;
        if (_formerWeather is var (kind, changes))
        {
            Weather.Instance.IsAutomatic = changes;
            Weather.Instance.Set(kind);
        }
    }

    private void Follow(string told)
    {
        string[] words = told.Split(' ');
        bool isKnown = words.Length == 2 && int.TryParse(words[0], out int sky) && sky >= 0 && sky < WorldSky.All.Count && Color.TryFromHex(words[1], out _);
        Show(isKnown ? int.Parse(words[0], System.Globalization.CultureInfo.InvariantCulture) : 0, isKnown ? Color.FromHex(words[1]) with { A = 255 } : Plain);
    }
}
