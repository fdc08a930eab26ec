namespace Kobura.Engine;

/// <summary>The walls around a sound: its echoes run through eight ways at once and come back softer and duller.</summary>
internal static class Room
{
    // Seconds; none is a multiple of another, so that no echo stands out.
    private static readonly float[] Ways = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0599f, 0.0673f, 0.0739f];

    // Before, furniture and curtains scatter the sound, or a knock would come back as a rattle.
    private static readonly float[] Scatters = [0.0047f, 0.0079f, 0.0113f, 0.0171f];

    /// <summary>Adds the echoes to both sides. What is deep stays dry, or it would get muddy.</summary>
    /// <param name="seconds">How long the room rings.</param>
    /// <param name="gain">How loud the echoes are.</param>
    public static void Add(float[] left, float[] right, float seconds, float gain)
    {
        var lines = Ways.Select(static w => new float[(int)(w * Sound.Rate)]).ToArray();
        var scatters = Scatters.Select(static s => new float[(int)(s * Sound.Rate)]).ToArray();
        var heads = new int[Ways.Length];
        var keeps = Ways.Select(w => MathF.Pow(0.001f, w / seconds)).ToArray();
        var dull = new float[Ways.Length];
        Span<float> back = stackalloc float[Ways.Length];
        float deep = 0f;
        for (int i = 0; i < left.Length; i++)
        {
            float into = (left[i] + right[i]) * 0.5f;
            deep += 0.045f * (into - deep);
            into -= deep;
            foreach (float[] scatter in scatters)
            {
                ref float before = ref scatter[i % scatter.Length];
                float past = before - (0.62f * into);
                before = into + (0.62f * past);
                into = past;
            }

            float sum = 0f;
            for (int w = 0; w < lines.Length; w++)
            {
                dull[w] += 0.42f * ((lines[w][heads[w]] * keeps[w]) - dull[w]);
                back[w] = dull[w];
                sum += dull[w];
            }

            for (int w = 0; w < lines.Length; w++)
            {
                lines[w][heads[w]] = into + back[w] - (sum * 0.25f);
                heads[w] = heads[w] + 1 == lines[w].Length ? 0 : heads[w] + 1;
            }

            left[i] += gain * (back[0] - back[2] + back[4] - back[6]);
            right[i] += gain * (back[1] - back[3] + back[5] - back[7]);
        }
    }
}
