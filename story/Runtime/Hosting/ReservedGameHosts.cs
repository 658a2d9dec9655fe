namespace Corvel;

// The platforms that GameHostResolver knows by name, but whose SDKs are not part of this repository. A build for one of them adds
// a file with the second part of its class, which implements IGameHost. Without that part, naming the host stops the start-up.

public partial class SteamGameHost;

public partial class GogGameHost;

public partial class TrailGameHost;

public partial class SwitchGameHost;

public partial class iOSGameHost;
