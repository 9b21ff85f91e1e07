-- Runs a compiled story. No block executes while a choice is open, so the last block sets "finished".
flowchart:ExecuteBlock("Start")
while not flowchart:GetBooleanVariable("finished") do coroutine.yield() end
story:EndScenario(0)
