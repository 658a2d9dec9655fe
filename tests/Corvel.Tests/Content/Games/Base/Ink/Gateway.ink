== Shared
// Every section is entered from inside this tunnel, and so ends with "->->".
= tunnel_gateway
-> frame ->
-> DONE
= frame
The gateway is open.
-> DONE
