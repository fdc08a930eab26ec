namespace Kobura.Server.Web;

/// <summary>
/// Marks an action that receives or sends large data, such as a save game or a picture.
/// It counts as ten requests in the rate limit. Other actions take up to 256 KB.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LargeAttribute : Attribute;
