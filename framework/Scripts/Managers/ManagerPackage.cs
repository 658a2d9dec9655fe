/*
 * Copies the managers of this package into the game's shared References asset. Each slot is
 * handled on its own, so a partial package replaces only the managers it has and leaves the other
 * references as they were. The result is reported in the log, not returned.
 */
namespace TLW;

/// <summary>A set of managers that are assigned to the game's references together.</summary>
public class ManagerPackage : ManagerSet
{
    /// <summary>
    /// Looks at this package alone, not at the game's references. AssignManagers does not require
    /// it to be true.
    /// </summary>
    public bool IsFullyAssigned() => GetMissing().Count == 0;

    public void AssignManagers()
    {
        References? references = Resource.References;
        if (!references.Alive())
        {
            TLWDebug.LogError("Can't assign managers - no References file found in Resources folder.");
            return;
        }

        int count = 0;
        Assign(sceneManager, ref references.sceneManager);
        Assign(settingsManager, ref references.settingsManager);
        Assign(actionsManager, ref references.actionsManager);
        Assign(variablesManager, ref references.variablesManager);
        Assign(inventoryManager, ref references.inventoryManager);
        Assign(speechManager, ref references.speechManager);
        Assign(cursorManager, ref references.cursorManager);
        Assign(menuManager, ref references.menuManager);

        TLWDebug.Log(
            count switch
            {
                0 => $"{Name} No Mangers assigned.",
                1 => $"{Name} - (1) Manager assigned.",
                _ => $"{Name} - ({count}) Managers assigned.",
            },
            this
        );

        // Takes the slot by reference so that the assignment reaches the References object, and
        // raises the count of the enclosing method. A manager that is already in place is counted
        // too.
        void Assign<T>(T? manager, ref T? place)
            where T : DataAsset
        {
            // Leaving early keeps an absent manager from overwriting a valid reference with null.
            if (!manager.Alive())
                return;
            place = manager;
            count++;
        }
    }
}
