/*
 * Plays a drum track along with the fight song and makes it louder while a monster is near the own
 * player. OnFrame follows the music, loads the drums once in the background, joins them to the
 * song and moves the loudness.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage.Audio;

namespace Kobura.Game.Island;

public sealed class FightDrums : Component
{
    private const float FarthestMonsterMetres = 12f, FadeInSeconds = 0.8f, FadeOutSeconds = 4f;

    private Task<Sound?>? _sound;
    private Voice? _song, _drums;

    public float Loudness { get; private set; }

    protected override void OnFrame(float seconds)
    {
        var audio = AudioManagerArchive.Instance;
        var song = audio.Song == MapMusic.FightSong ? audio.Music : null;
        if (song != _song)
        {
            _drums?.FadeOut(1f);
            (_song, _drums, Loudness) = (song, null, 0f);
        }

        if (song is null || Avatar.Own(World) is not { } own)
        {
            return;
        }

        _sound ??= audio.Sounds.Long(MapMusic.FightSong + "-drums");
        // Polled, so that no frame waits for the loading; if that fails, the song plays without
        // drums.
        if (_drums is null && _sound.IsCompletedSuccessfully)
        {
            _drums = World.Get<Speaker>().Join(_sound.Result, song);
        }

        bool isClose = World.Live<Monster>().Any(m => m is Monster { IsBeaten: false } && Vector3.Distance(m.Transform.Position, own.Transform.Position) < FarthestMonsterMetres);
        // A frame of 0.1 s adds 0.125 or takes away 0.025, so the drums rise in 0.8 s and fall in
        // 4 s.
        Loudness = Math.Clamp(Loudness + (isClose ? seconds / FadeInSeconds : -seconds / FadeOutSeconds), 0f, 1f);
        _drums?.Volume = Loudness;
    }

    protected override void OnDestroy() => _drums?.FadeOut(1f);
}
