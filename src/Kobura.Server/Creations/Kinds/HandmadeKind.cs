using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>A <see cref="HandmadeThing"/> to wear.</summary>
public sealed class HandmadeKind : CreationKind
{
    public override string Name => "handmade";

    public override int Places => 40;

    public override int LargestData => HandmadeThing.Longest / 3 * 4;

    public override string Check(string data) =>
        HandmadeThing.Read(Encoding.UTF8.GetString(Convert.FromBase64String(data))) is null ? throw new Refusal("This can't be worn") : data;
}
