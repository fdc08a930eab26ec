/*
 * Writes the contact and trigger calls its object receives as lines of text, in the order they
 * arrive, so that a test can compare them with a list.
 */
using Kobura.Engine;

namespace Kobura.EngineTests.Physics;

internal sealed class Diary : Component
{
    public List<string> Lines { get; } = [];

    /// <summary>
    /// Set only when a contact begins, so it outlasts the end.
    /// </summary>
    public Contact LastContact { get; private set; }

    protected override void OnContactBegin(Contact contact)
    {
        LastContact = contact;
        Lines.Add($"hits {contact.Other.Object.Name}");
    }

    protected override void OnContactEnd(Contact contact) => Lines.Add($"leaves {contact.Other.Object.Name}");

    protected override void OnTriggerEnter(Collider other) => Lines.Add($"enters {other.Object.Name}");

    protected override void OnTriggerExit(Collider other) => Lines.Add($"exits {other.Object.Name}");
}
