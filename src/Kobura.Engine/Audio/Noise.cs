/*
 * Makes noise with a xorshift generator and filters it by colour, keeping the generator and filter
 * state between calls so that successive buffers join without a break.
 */
namespace Kobura.Engine;

/// <summary>Noise by its colour: white hisses, pink rustles as leaves and rain do, brown rumbles as wind does.</summary>
internal sealed class Noise(string colour, Random random)
{
    /// <summary>
    /// The lowest bit is set because a xorshift state of zero would stay zero for ever.
    /// </summary>
    private uint _state = (uint)random.Next() | 1u;
    private float _a, _b, _c;

    public void Next(Span<float> output)
    {
        for (int i = 0; i < output.Length; i++)
        {
            _state ^= _state << 13;
            _state ^= _state >> 17;
            _state ^= _state << 5;
            // Read as a signed number, the state spreads over about -1 to 1.
            float white = (int)_state * (1f / int.MaxValue);
            switch (colour)
            {
                case "pink":
                    _a = (0.99765f * _a) + (white * 0.099046f);
                    _b = (0.963f * _b) + (white * 0.2965164f);
                    _c = (0.57f * _c) + (white * 1.0526913f);
                    output[i] = (_a + _b + _c + (white * 0.1848f)) * 0.3f;
                    break;
                case "brown":
                    _a = (0.995f * _a) + (white * 0.1f);
                    output[i] = _a;
                    break;
                default:
                    output[i] = white;
                    break;
            }
        }
    }
}
