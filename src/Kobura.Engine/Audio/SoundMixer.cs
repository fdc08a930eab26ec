namespace Kobura.Engine;

/// <summary>Adds up what plays into one stream for two ears.</summary>
public static class SoundMixer
{
    /// <summary>Fills the buffer (left, right, left, ...) with the next moments of all voices.</summary>
    public static void Mix(Speaker speaker, Span<float> output)
    {
        output.Clear();
        lock (speaker.Door)
        {
            foreach (var voice in speaker.Voices)
            {
                Add(voice, output);
            }
        }

        for (int i = 0; i < output.Length; i++)
        {
            output[i] = SoundShape.Soften(output[i]);
        }
    }

    private static void Add(Voice voice, Span<float> output)
    {
        short[] ones = voice.Sound.Left;
        short[] others = voice.Sound.Right ?? ones;
        int frames = output.Length / 2;
        const float Scale = 1f / Sound.Full;
        var (left, right) = voice.Last ?? (voice.Left * Scale, voice.Right * Scale);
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
            head += voice.Pitch;
        }

        (voice.Head, voice.Dull, voice.Last) = (head, (dullLeft, dullRight), (voice.Left * Scale, voice.Right * Scale));
    }
}
