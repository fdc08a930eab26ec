namespace Kobura.Engine;

/// <summary>The echo of a room, made by a feedback delay network.</summary>
internal sealed class Echoes
{
    // None is a multiple of another, so that no echo stands out.
    private static readonly float[] Ways = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0599f, 0.0673f, 0.0739f];

    // Without these delays before the echo, a knock would sound like a rattle.
    private static readonly float[] Scatters = [0.0047f, 0.0079f, 0.0113f, 0.0171f];

    private readonly Line[] _scatters = Array.ConvertAll(Scatters, static s => new Line(s));
    private readonly Line[] _ways = Array.ConvertAll(Ways, static w => new Line(w));
    private readonly float[] _keeps;
    private readonly float[] _back = new float[Ways.Length];
    private float _deep;

    /// <param name="seconds">Seconds until the echo has faded.</param>
    public Echoes(float seconds) => _keeps = Array.ConvertAll(Ways, w => MathF.Pow(0.001f, w / seconds));

    /// <summary>Takes one sample in and returns the echoes of all earlier ones. Low pitches get no echo, because they would sound muddy.</summary>
    public (float Left, float Right) Next(float into)
    {
        _deep += 0.045f * (into - _deep);

        // Denormal numbers are about a hundred times slower, so the input is never quite zero.
        into += 1e-15f - _deep;
        foreach (var scatter in _scatters)
        {
            ref float before = ref scatter.Next();
            float past = before - (0.62f * into);
            before = into + (0.62f * past);
            into = past;
        }

        float sum = 0f;
        for (int i = 0; i < _back.Length; i++)
        {
            _back[i] += 0.42f * ((_ways[i].Peek() * _keeps[i]) - _back[i]);
            sum += _back[i];
        }

        for (int i = 0; i < _back.Length; i++)
        {
            _ways[i].Next() = into + _back[i] - (sum * 0.25f);
        }

        return (_back[0] - _back[2] + _back[4] - _back[6], _back[1] - _back[3] + _back[5] - _back[7]);
    }

    /// <summary>A delay line: a sample comes out after the given number of seconds.</summary>
    private sealed class Line(float seconds)
    {
        private readonly float[] _samples = new float[(int)(seconds * Sound.Rate)];
        private int _head;

        public float Peek() => _samples[_head];

        /// <summary>The place in the line that holds the sample coming out now and takes the one going in.</summary>
        public ref float Next()
        {
            ref float sample = ref _samples[_head];
            _head = _head + 1 == _samples.Length ? 0 : _head + 1;
            return ref sample;
        }
    }
}
