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
            // Soft limit: many sounds at once get denser, not broken.
            output[i] = MathF.Tanh(output[i]);
        }
    }

    private static void Add(Voice voice, Span<float> output)
    {
        float[] samples = voice.Sound.Samples;
        int frames = output.Length / 2;
        var (left, right) = (voice.LastLeft, voice.LastRight);
        float stepLeft = (voice.Left - left) / frames;
        float stepRight = (voice.Right - right) / frames;
        double head = voice.Head;
        for (int i = 0; i < frames; i++)
        {
            int at = (int)head;
            if (at >= samples.Length - 1)
            {
                if (!voice.Loops || samples.Length < 2)
                {
                    break;
                }

                head -= samples.Length - 1;
                at = (int)head;
            }

            float value = samples[at] + ((samples[at + 1] - samples[at]) * (float)(head - at));
            left += stepLeft;
            right += stepRight;
            output[i * 2] += value * left;
            output[(i * 2) + 1] += value * right;
            head += voice.Pitch;
        }

        voice.Head = head;
        (voice.LastLeft, voice.LastRight) = (voice.Left, voice.Right);
    }
}
