/*
 * Keeps what an avatar has taken up as two numbers, one for the thing and one for the torch, and
 * builds the objects and music that belong to them. The public methods turn a key into a number,
 * while Show gets the numbers from three bytes that Note has written. Both ways end in the same
 * private methods, which do nothing if the number is unchanged.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>Things that an avatar has taken up for a while, such as an instrument or a torch. All players see them.</summary>
[PartOf(Home.Avatar)]
public sealed class TakenUp : AvatarPart, IShown
{
    private const float MusicStopMetresPerSecond = 0.3f;

    private static readonly IReadOnlyList<ActionOption> Instruments = [.. ActionOption.Read("equipment", "Instruments")];
    /// <summary>
    /// Others are told a thing's number in this list, so the order of the tables must be the same
    /// for all players.
    /// </summary>
    private static readonly IReadOnlyList<ActionOption> Things =
    [
        .. Instruments, .. ActionOption.Read("equipment", "Play tools"), .. ActionOption.Read("equipment", "Lent by games"),
    ];
    /// <summary>
    /// All of these are emptied before a new thing is taken, so a place used in the tables but
    /// missing here would keep its old thing.
    /// </summary>
    private static readonly string[] Places = ["RightHand/now", "RightHand/swings", "LeftHand/swings", "Lap", "Shoulder"];

    private readonly WornTorch _light = new();
    private SoundSource? _music;
    private byte _thingNumber;
    private byte _torchNumber;

    int IShown.Length => 3;

    private Equipment Worn => Object.GetOrAdd<Equipment>();

    /// <summary>An empty key puts the thing away.</summary>
    public void Take(string key) => Take(Things.NumberOf(t => t.Key == key));

    /// <summary>An empty key switches the torch off.</summary>
    public void Light(string key) => Light(WornTorch.All.NumberOf(t => t.Key == key));

    /// <summary>
    /// The third byte holds a bit for each hidden hand, 1 for the right and 2 for the left, so 3
    /// hides both. Show must read the same layout.
    /// </summary>
    void IShown.Note(Span<byte> into) =>
        (into[0], into[1], into[2]) = (_thingNumber, _torchNumber, (byte)((Worn.IsHidden("RightHand") ? 1 : 0) | (Worn.IsHidden("LeftHand") ? 2 : 0)));

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        Take(told[0]);
        Light(told[1]);
        Hide("RightHand", (told[2] & 1) != 0);
        Hide("LeftHand", (told[2] & 2) != 0);
    }

    protected override void OnFrame(float seconds)
    {
        // Music sounds only while the avatar is nearly at rest, and starts again when it stops
        // walking.
        bool plays = Body.getAnimatorFloat(PaceMeter.Pace) < MusicStopMetresPerSecond;
        if (_music is not null && _music.IsPlaying != plays)
        {
            if (_music.IsPlaying)
            {
                _music.Stop();
            }
            else
            {
                _music.Play();
            }
        }
    }

    private void Hide(string hand, bool hidden)
    {
        if (Worn.IsHidden(hand) != hidden)
        {
            Worn.Hide(hand, hidden);
        }
    }

    private void Light(byte number)
    {
        if (_torchNumber != number)
        {
            _torchNumber = number;
            _light.Show(Object, WornTorch.All.At(number));
        }
    }

    private void Take(byte number)
    {
        // Show may bring the same number again, and building anew would restart the music.
        if (_thingNumber == number)
        {
            return;
        }

        _thingNumber = number;
        _music?.Destroy();
        _music = null;
        foreach (string place in Places)
        {
            Worn.Put(place, null);
        }

        if (Things.At(number) is { } thing)
        {
            Worn.Put(thing.More[0], Make(thing.Key));
            // Extra columns of a thing: 0 is its place, 2 its music, if any, and 3 and 4 a second
            // object and its place.
            if (thing.More.ElementAtOrDefault(2) is { Length: > 0 } music)
            {
                // It doesn't play at the start, because OnFrame starts it once the pace allows.
                _music = Object.Add<SoundSource>(s => (s.Sound, s.PlaysAtStart) = (AudioManagerArchive.Instance.Sounds[music], false));
            }

            if (thing.More.Count > 4)
            {
                var other = Make(thing.More[3]);
                Worn.Put(thing.More[4], other);
                if (thing.More[0] == "Shoulder")
                {
                    other?.Add<Bow>();
                }
            }
        }
    }

    /// <summary>
    /// Keys of listed things that aren't instruments come from the first container. Everything else
    /// comes from the second, including a second object that has no row of its own.
    /// </summary>
    private static SceneObject? Make(string key) => ResourceContainer.Instance.Make(Things.Any(t => t.Key == key && !Instruments.Contains(t)) ? "AIWeapon" : "AIInstruments", key);
}
