/*
 * Mixes all voices of a speaker into one stereo buffer. Under the speaker's lock each voice is
 * resampled at its own speed, filtered and added to the output, and voices with a place also feed
 * a mono sum for the walls. That sum then runs through the speaker's echoes, and the result is
 * softened. Each voice carries its head, filter state and last loudness from one buffer to the
 * next, so that the pieces join smoothly.
 */
using System.Buffers;

namespace Kobura.Engine;

public static class SoundMixer
{
    /// <summary>Fills the buffer (left, right, left, ...) with the next moments of all voices.</summary>
    public static void Mix(Speaker speaker, Span<float> output)
    {
        output.Clear();
        Span<float> walls = stackalloc float[output.Length / 2];
        walls.Clear();
        lock (speaker.VoicesLock)
        {
            foreach (var voice in speaker.Voices)
            {
                try
                {
                    // A sound still being made is skipped without moving its head, so nothing of
                    // it is missed.
                    if (voice.Sound.IsMade)
                    {
                        Add(voice, output, voice.Place is null ? [] : walls);
                    }
                }
                catch (Exception e)
                {
                    // Only the failing voice is stopped; the loop goes on with the others.
                    voice.Stop();
                    speaker.World.Log.Error($"The sound {voice.Sound.Name} failed", e);
                }
            }
        }

        float echo = speaker.Echo;
        // Runs even when no voice plays, so that earlier echoes can ring out.
        for (int i = 0; i < walls.Length; i++)
        {
            var (left, right) = speaker.Echoes.Next(walls[i] * echo);
            output[i * 2] = SoundShape.Soften(output[i * 2] + left);
            output[(i * 2) + 1] = SoundShape.Soften(output[(i * 2) + 1] + right);
        }
    }

    private static void Add(Voice voice, Span<float> output, Span<float> walls)
    {
        var sound = voice.Sound;
        int length = sound.Length;
        int frames = output.Length / 2;
        const float Scale = 1f / Sound.FullScale;
        // The loudness glides from the last buffer's value to the new one, as a jump would click.
        // A new voice starts at its own loudness.
        var (left, right) = voice.LastLoudness ?? (voice.Left * Scale, voice.Right * Scale);
        if (voice.Loops && left + right + voice.Left + voice.Right == 0f)
        {
            // A silent loop only moves on, without reading samples, so it is at the right place
            // when it is heard again.
            voice.Head = (voice.Head + (voice.IsPaused ? 0f : voice.Speed * frames)) % length;
            return;
        }

        // Reads a few more samples than are played, because values between two samples are calculated from both.
        int first = (int)voice.Head;
        float speed = voice.Speed;
        // At speed 1.5, 512 frames need 768 samples and 3 more.
        int count = (int)(speed * frames) + 3;
        short[] buffer = ArrayPool<short>.Shared.Rent(count * 2);
        var ones = buffer.AsSpan(0, count);
        // A mono sound uses the same samples for both ears.
        var others = sound.IsStereo ? buffer.AsSpan(count, count) : ones;
        ReadNext(voice, first, ones, others);

        float stepLeft = ((voice.Left * Scale) - left) / frames;
        float stepRight = ((voice.Right * Scale) - right) / frames;
        var (dullLeft, dullRight) = voice.FilterState;
        float brightness = voice.Brightness;
        double head = voice.Head;
        for (int i = 0; i < frames; i++)
        {
            if (head >= length && !voice.Loops)
            {
                break;
            }

            int at = (int)head - first;
            int next = at + 1;
            // A head of 10.25 takes three quarters of sample 10 and one quarter of sample 11.
            float part = (float)(head - first - at);
            // A low-pass filter: a brightness of 1 lets everything through, smaller values follow
            // more slowly and sound duller.
            dullLeft += brightness * (ones[at] + ((ones[next] - ones[at]) * part) - dullLeft);
            dullRight += brightness * (others[at] + ((others[next] - others[at]) * part) - dullRight);
            left += stepLeft;
            right += stepRight;
            output[i * 2] += dullLeft * left;
            output[(i * 2) + 1] += dullRight * right;
            if (i < walls.Length)
            {
                walls[i] += ((dullLeft * left) + (dullRight * right)) * 0.5f;
            }

            head += speed;
        }

        ArrayPool<short>.Shared.Return(buffer);
        (voice.Head, voice.FilterState, voice.LastLoudness) = (voice.Loops ? head % length : head, (dullLeft, dullRight), (voice.Left * Scale, voice.Right * Scale));
    }

    private static void ReadNext(Voice voice, int from, Span<short> left, Span<short> right)
    {
        int length = voice.Sound.Length;
        // A loop wraps as often as needed: with 100 samples, 25 from index 90 are 10 from the end
        // and 15 from the start.
        while (left.Length > 0 && (voice.Loops || from < length))
        {
            from %= length;
            int count = Math.Min(left.Length, length - from);
            voice.Sound.Read(from, left[..count], right[..count]);
            left = left[count..];
            right = right[count..];
            from += count;
        }

        // Past the end of a sound that doesn't loop, the rented buffer still holds old data, which
        // must not be heard.
        left.Clear();
        right.Clear();
    }
}
