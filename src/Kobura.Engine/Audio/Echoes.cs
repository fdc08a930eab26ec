namespace Kobura.Engine;

/// <summary>The echo of a room, made by a feedback delay network.</summary>
internal sealed class Echoes
{
    // None is a multiple of another, so that no echo stands out.
    private static readonly float[] DelaySeconds = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0599f, 0.0673f, 0.0739f];

    // Without these delays before the echo, a knock would sound like a rattle.
    private static readonly float[] DiffuserSeconds = [0.0047f, 0.0079f, 0.0113f, 0.0171f];

    private readonly Line[] _diffusers = Array.ConvertAll(DiffuserSeconds, static s => new Line(s));
    private readonly Line[] _delays = Array.ConvertAll(DelaySeconds, static w => new Line(w));
    private readonly float[] _feedbackGains;
    private readonly float[] _dampedEchoes = new float[DelaySeconds.Length];
    private float _bass;

    public Echoes(float seconds) => _feedbackGains = Array.ConvertAll(DelaySeconds, w => MathF.Pow(0.001f, w / seconds));

    /// <summary>Low pitches get no echo, because they would sound muddy.</summary>
    public (float Left, float Right) Next(float into)
    {
        _bass += 0.045f * (into - _bass);

        // Denormal numbers are about a hundred times slower, so the input is never quite zero.
        into += 1e-15f - _bass;
        foreach (var scatter in _diffusers)
        {
            ref float before = ref scatter.Next();
            float past = before - (0.62f * into);
            before = into + (0.62f * past);
            into = past;
        }

        float sum = 0f;
        for (int i = 0; i < _dampedEchoes.Length; i++)
        {
            _dampedEchoes[i] += 0.42f * ((_delays[i].Peek() * _feedbackGains[i]) - _dampedEchoes[i]);
            sum += _dampedEchoes[i];
        }

        for (int i = 0; i < _dampedEchoes.Length; i++)
        {
            _delays[i].Next() = into + _dampedEchoes[i] - (sum * 0.25f);
        }

        return (_dampedEchoes[0] - _dampedEchoes[2] + _dampedEchoes[4] - _dampedEchoes[6], _dampedEchoes[1] - _dampedEchoes[3] + _dampedEchoes[5] - _dampedEchoes[7]);
    }

    /// <summary>A delay line: a sample comes out after the given number of seconds.</summary>
    private sealed class Line(float seconds)
    {
        private readonly float[] _samples = new float[(int)(seconds * Sound.SampleRate)];
        private int _head;

        public float Peek() => _samples[_head];

        /// <summary>The returned place holds the sample that comes out. The caller replaces it by the sample that goes in.</summary>
        public ref float Next()
        {
            ref float sample = ref _samples[_head];
            _head = _head + 1 == _samples.Length ? 0 : _head + 1;
            return ref sample;
        }
    }
}
