namespace Corvel;

// A build for one of these platforms adds a second part to its class, which implements IGameHost.

public partial class SteamGameHost;

public partial class GogGameHost;

public partial class TrailGameHost;

public partial class SwitchGameHost;

public partial class iOSGameHost;
