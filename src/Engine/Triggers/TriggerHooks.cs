namespace Tarnel.Engine.Triggers;

// What a component opts in to, to hear of the colliders on its object. Contacts are found once a frame, before input
// and updates, and told to both sides. What is switched off makes none from that moment on, even within that step.

/// <summary>Called in the first frame of a contact.</summary>
public interface ITriggerEnter
{
    void OnTriggerEnter(Collider other);
}

/// <summary>Called in each frame of a contact after its first.</summary>
public interface ITriggerStay
{
    void OnTriggerStay(Collider other);
}

/// <summary>Called when a contact is over, also because the other one was switched off or destroyed.</summary>
public interface ITriggerExit
{
    void OnTriggerExit(Collider other);
}
