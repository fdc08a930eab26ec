using Kobura.Engine;
using Kobura.Game.Customization;

namespace Kobura.Game.Resources.Catalogues;

/// <summary>A look that somebody has already thought out.</summary>
public sealed class SampleLook
{
    public string name = "", uniform = "", hair = "", hairColor = "", lens = "";

    public SchoolLook Look => new(uniform, hair, Color.FromHex(hairColor), lens);
}
