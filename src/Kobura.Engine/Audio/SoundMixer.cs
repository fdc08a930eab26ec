namespace Kobura.Engine;

/// <summary>Adds up what plays into one stream for two ears.</summary>
public static class SoundMixer
{
    /// <summary>Fills the buffer (left, right, left, ...) with the next moments of all voices.</summary>
    public static void Mix(Speaker speaker, Span<float> output)
    {
        output.Clear();
        Span<float> walls = stackalloc float[output.Length / 2];
        walls.Clear();
        lock (speaker.Door)
        {
            foreach (var voice in speaker.Voices)
            {
                Add(voice, output, voice.Place is null ? [] : walls);
            }
        }

        float echo = speaker.Echo;
        bool echoes = echo > 0.002f;
        for (int i = 0; i < walls.Length; i++)
        {
            var (left, right) = echoes ? speaker.Room.Next(walls[i] * echo) : default;
            output[i * 2] = SoundShape.Soften(output[i * 2] + left);
            output[(i * 2) + 1] = SoundShape.Soften(output[(i * 2) + 1] + right);
        }
    }

    private static void Add(Voice voice, Span<float> output, Span<float> walls)
    {
        short[] ones = voice.Sound.Left;
        short[] others = voice.Sound.Right ?? ones;
        int frames = output.Length / 2;
        const float Scale = 1f / Sound.Full;
        var (left, right) = voice.Last ?? (voice.Left * Scale, voice.Right * Scale);
        if (voice.Loops && left + right + voice.Left + voice.Right == 0f)
        {
            // Birds by night, rain under a clear sky: they only keep their place.
            voice.Head = (voice.Head + (voice.IsPaused ? 0f : voice.Pitch * frames)) % ones.Length;
            return;
        }

        float stepLeft = ((voice.Left * Scale) - left) / frames;
        float stepRight = ((voice.Right * Scale) - right) / frames;
        var (dullLeft, dullRight) = voice.Dull;
        float brightness = voice.Brightness;
        double head = voice.Head;
        for (int i = 0; i < frames; i++)
        {
            int at = (int)head;
            if (at >= ones.Length)
            {
                if (!voice.Loops || ones.Length < 2)
                {
                    break;
                }

                head -= ones.Length;
                at = (int)head;
            }

            int next = at + 1 < ones.Length ? at + 1 : voice.Loops ? 0 : at;
            float part = (float)(head - at);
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

            head += voice.Pitch;
        }

        (voice.Head, voice.Dull, voice.Last) = (head, (dullLeft, dullRight), (voice.Left * Scale, voice.Right * Scale));
    }
}
