using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class OnHair
{
    private static readonly Loft Form = new HairCap(HairStyles.Find(Look.DefaultHair)!).Form;

    /// <summary>A place in the space of the head's bone.</summary>
    /// <param name="around">Position around the head: 0 and 1 are behind, 0.25 is at the wearer's right, 0.5 in front.</param>
    /// <param name="height">Metres above the ground.</param>
    /// <param name="above">Metres above the smooth hair; locks are about 0.012 thick.</param>
    public static Vector3 At(float around, float height, float above) => OnBody(around, height, above).Place - HairModel.HeadBone;

    public static (Vector3 Place, Vector3 Out) OnBody(float around, float height, float above)
    {
        var (place, _, normal) = Form.Spot(around, HairCap.AlongAt(Form, height));
        return (place + (normal * above), normal);
    }
}
