namespace Kobura.Engine;

/// <summary>Gives a <see cref="Screen"/> the name under which the catalogue finds it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ScreenAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
