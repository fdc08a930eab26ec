namespace Kobura.Server.Web;

/// <summary>
/// The action takes or gives something large, such as a save game or a picture. It counts as ten in the rate limit of a device. Forms of other actions can have 256 KB.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LargeAttribute : Attribute;
