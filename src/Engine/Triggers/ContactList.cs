namespace Tarnel.Engine.Triggers;

/// <summary>Compares the contacts of this frame with those of the last and tells both sides of each.</summary>
internal sealed class ContactList
{
    private List<Contact> _last = [];
    private List<Contact> _found = [];

    public void Add(Collider a, Collider b) => _found.Add(a.Serial < b.Serial ? new Contact(a, b) : new Contact(b, a));

    /// <summary>Ends come first; then the others, in the order in which their colliders were switched on.</summary>
    public void Tell()
    {
        _found.Sort();
        foreach (var contact in _last)
        {
            if (_found.BinarySearch(contact) < 0) TellEnd(contact);
        }
        var kept = 0;
        for (var i = 0; i < _found.Count; i++)
        {
            var contact = _found[i];
            var isNew = _last.BinarySearch(contact) < 0;
            // Who hears of one contact may switch off a side of a later one; if that had not begun, it never does.
            if (isNew && !contact.IsAlive) continue;
            _found[kept++] = contact;
            if (isNew) TellBoth<ITriggerEnter>(contact, static (hook, other) => hook.OnTriggerEnter(other));
            else TellBoth<ITriggerStay>(contact, static (hook, other) => hook.OnTriggerStay(other));
        }
        _found.RemoveRange(kept, _found.Count - kept);
        (_last, _found) = (_found, _last);
        _found.Clear();
    }

    private static void TellEnd(Contact contact)
    {
        Tell<ITriggerExit>(contact.First, contact.Second, static (hook, other) => hook.OnTriggerExit(other));
        Tell<ITriggerExit>(contact.Second, contact.First, static (hook, other) => hook.OnTriggerExit(other));
    }

    /// <summary>
    /// The second side hears of it even if the first has switched itself off by then: a bullet still hurts.
    /// </summary>
    private static void TellBoth<T>(Contact contact, Action<T, Collider> call) where T : class
    {
        if (!contact.IsAlive) return;
        Tell(contact.First, contact.Second, call);
        if (contact.Second.IsRunning) Tell(contact.Second, contact.First, call);
    }

    private static void Tell<T>(Collider own, Collider other, Action<T, Collider> call) where T : class
    {
        var components = own.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is not T hook || !component.IsRunning) continue;
            try
            {
                call(hook, other);
            }
            catch (Exception e)
            {
                own.World.Report(component, "Contact", e);
            }
        }
    }

    private readonly record struct Contact(Collider First, Collider Second) : IComparable<Contact>
    {
        private readonly long _key = KeyOf(First, Second);

        public bool IsAlive => First.IsRunning && Second.IsRunning && _key == KeyOf(First, Second);

        public int CompareTo(Contact other) => _key.CompareTo(other._key);

        private static long KeyOf(Collider first, Collider second) => (long)first.Serial << 32 | (uint)second.Serial;
    }
}
